/*
 * Lists the coupons on offer to a customer, hands them out, and prices the held ones against an
 * order. Claiming adds a record to the customer's `coupons` that points back to its `CouponOffer`
 * and starts with an empty `usedBy`. Both lists build their entries with `coupon`, so an offer
 * looks the same before and after it is claimed, apart from the id and the fields that depend on
 * the order.
 */
import Big from 'big.js'
import type { Coupon } from '../../src/platform/goods.ts'
import {
  GetOrderCouponList,
  GetProductCouponList,
  LeadCoupon,
} from '../../src/platform/QorvwebCustomrOrderService.ts'
import { findProduct } from '../data/catalogue.ts'
import type { Customer } from '../data/customers.ts'
import { couponOffers, findCoupon, type CouponOffer } from '../data/coupons.ts'
import { presellNow } from '../data/presell.ts'
import { Refusal, type Platform } from '../platform.ts'
import { customerOf, freshId } from '../shop/books.ts'
import { couponOff, couponPeriod } from '../shop/coupons.ts'
import { moment } from '../shop/reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'

export function serveCoupons(platform: Platform, state: State): void {
  const { manufacturer, customer } = rights(state)

  // Used coupons count as well, so spending one doesn't make room for another claim.
  const claimed = ({ coupons }: Customer, { id }: CouponOffer) =>
    coupons.filter((one) => one.offer === id).length

  function coupon(offer: CouponOffer, owner: Customer): Coupon {
    const { begin, end } = couponPeriod(offer, state.startedAt)
    return {
      IdStr: offer.id,
      CouponName: offer.name,
      Type: offer.type,
      TypeName: offer.type === 3 ? '折扣券' : offer.threshold ? '满减券' : '立减券',
      Threshold: offer.threshold,
      NominalValue: offer.nominal,
      Discount: offer.discount,
      EffectiveTimeBeginStr: moment(begin).slice(0, 10),
      EffectiveTimeEndStr: moment(end).slice(0, 10),
      IsProductOpen: offer.families.length ? 1 : 0,
      LeadQty: claimed(owner, offer),
      MaxQty: offer.max,
    }
  }

  platform.serve(
    GetProductCouponList,
    ({ mid, customerId, productId }) => {
      const owner = customer(customerId, manufacturer(mid))
      // An unknown product gets the family '', which leaves the offers that aren't tied to
      // families. The productId '0' skips the family test altogether.
      const family = findProduct(productId)?.family.id ?? ''
      return {
        Result: true,
        ReturnObj: couponOffers
          .filter(
            (offer) =>
              offer.manufacturer === mid &&
              offer.to >= 0 &&
              (!offer.families.length || productId === '0' || offer.families.includes(family)),
          )
          .map((offer) => coupon(offer, owner)),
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
      // With a max of 1, the first claim compares 0 with 1 and passes, the second compares 1 with
      // 1 and is refused.
      if (claimed(owner, offer) >= offer.max) throw new Refusal('您已领取过该优惠券')
      owner.coupons.push({ id: freshId(), offer: offer.id, usedBy: '' })
      return { Result: true, Message: '领取成功' }
    },
    ['mid', 'customerId', 'couponId'],
  )

  platform.serve(
    GetOrderCouponList,
    ({ orderJson, order_productJson }) => {
      const owner = customerOf(state, orderJson.CustomerId)
      const lines = order_productJson.map((line) => {
        const family = findProduct(String(line.ProductId))?.family
        // Lines from the cart don't name their presale; its price gives them away.
        const isPresell = line.IsPromotionedChangePrice && family && presellNow(family, state)?.isRunning
        // Big keeps the amount exact: 3 at 19.9 less a promotion of 5 gives 54.7. Gifts and
        // presale lines stay in the list but are marked as left out.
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
            // The id of the held coupon replaces the offer's, so two coupons from one offer stay
            // apart. Coupons that `couponOff` refuses are listed too, with its refusal in
            // NoCanUseMsg.
            return { ...coupon(offer, owner), IdStr: held.id, CouponPrice: off, NoCanUseMsg: refusal }
          }),
      }
    },
    ['orderJson', 'order_productJson'],
  )
}
