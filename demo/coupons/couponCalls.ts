/*
 * Lists the coupons a customer can claim or holds, lets them claim one, and works out what each
 * held coupon takes off an order. Offers are fixed sample data, while claims are kept on the
 * customer in the shared state. A claim refers to its offer by id, so the handlers look the offer
 * up again whenever they need its terms.
 */
import Big from 'big.js'
import {
  GetCustomerCouponList,
  GetOrderCouponList,
  GetProductCouponList,
  LeadCoupon,
} from '../../src/platform/coupons.ts'
import { customerOf } from '../customers/customer.ts'
import { findProduct } from '../goods/catalogue.ts'
import { presellNow } from '../goods/presell.ts'
import { Refusal, type Platform } from '../platform.ts'
import { onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'
import { claimed, couponData, couponOff, isSpent } from './coupon.ts'
import { couponOffers, findCoupon } from './sampleCoupons.ts'

export function serveCoupons(platform: Platform, state: State): void {
  const { manufacturer, customer } = rights(state)

  platform.serve(
    GetProductCouponList,
    ({ mid, customerId, productId }) => {
      const owner = customer(customerId, manufacturer(mid))
      // An unknown product yields '', which is in no offer's families, so only offers for all
      // goods remain. The product id '0' skips the family test instead.
      const family = findProduct(productId)?.family.id ?? ''
      // An offer that has not begun is listed too, since only its end is tested. One claimed but
      // not yet used also stays, with LeadQty 1.
      return {
        Result: true,
        ReturnObj: couponOffers
          .filter(
            (offer) =>
              offer.manufacturer === mid &&
              offer.to >= 0 &&
              !isSpent(owner, offer) &&
              (!offer.families.length || productId === '0' || offer.families.includes(family)),
          )
          .map((offer) => couponData(state, offer, owner)),
      }
    },
    ['mid', 'customerId', 'productId'],
  )

  platform.serve(
    LeadCoupon,
    ({ mid, customerId, couponId }) => {
      const owner = customer(customerId, manufacturer(mid))
      const offer = findCoupon(couponId)
      if (!offer || offer.manufacturer !== mid || offer.to < 0) throw new Refusal('优惠券已领完或已过期')
      // Used claims count as well, so spending a coupon does not allow claiming it again.
      if (claimed(owner, offer)) throw new Refusal('您已领取过该优惠券')
      // The claim gets an id of its own, apart from the offer's. An empty usedBy marks it as
      // unused.
      owner.coupons.push({ id: freshId(), offer: offer.id, usedBy: '' })
      return { Result: true, Message: '领取成功' }
    },
    ['mid', 'customerId', 'couponId'],
  )

  platform.serve(
    GetCustomerCouponList,
    ({ mid, customerId, state: wanted, pageIndex, pageSize }) => {
      const owner = customer(customerId, manufacturer(mid))
      const held = owner.coupons.flatMap(({ id, offer: offerId, usedBy }) => {
        const offer = findCoupon(offerId)
        // 1 is used, 2 expired and 0 still open. Use is tested first, so a coupon spent before its
        // end stays under 1 afterwards.
        const now = usedBy ? 1 : offer && offer.to < 0 ? 2 : 0
        if (!offer || now !== Number(wanted)) return []
        // Each coupon held is an entry of its own, so its quantity is 1.
        return { ...couponData(state, offer, owner), IdStr: id, LeadQty: 1, MaxQty: 1 }
      })
      // Paging comes after the filter, so pages count only coupons in the wanted state.
      return { Result: true, ReturnObj: onePage(held, pageIndex, pageSize) }
    },
    ['mid', 'customerId', 'pageIndex'],
  )

  platform.serve(
    GetOrderCouponList,
    ({ orderJson, order_productJson }) => {
      const owner = customerOf(state, orderJson.CustomerId)
      // Reduces each order line to what couponOff needs. Three pieces at 100 with 30 of promotion
      // count as 270. An unknown product gets the family '' and so fits only coupons for all
      // goods.
      const lines = order_productJson.map((line) => {
        const family = findProduct(String(line.ProductId))?.family
        // Lines from the cart don't name their presale; its price gives them away.
        const isPresell = line.IsPromotionedChangePrice && family && presellNow(family, state)?.isRunning
        return {
          family: family?.id ?? '',
          amount: Big(line.Price).times(line.OrderCount).minus(line.PromotionOrderPrice),
          isLeftOut: line.IsGift || Number(line.SalesPresellId) > 0 || !!isPresell,
        }
      })
      return {
        Result: true,
        ReturnObj: owner.coupons
          .filter(({ usedBy }) => !usedBy)
          .flatMap((held) => {
            const offer = findCoupon(held.offer)
            if (!offer) return []
            const { off, refusal } = couponOff(offer, lines)
            // Coupons that don't fit stay in the list with CouponPrice 0 and the reason. 窗帘专享券 on
            // 600 of fitting goods gives 600 × (10 − 9.5) / 10 = 30.
            return {
              ...couponData(state, offer, owner),
              IdStr: held.id,
              CouponPrice: off,
              NoCanUseMsg: refusal,
            }
          }),
      }
    },
    ['orderJson', 'order_productJson'],
  )
}
