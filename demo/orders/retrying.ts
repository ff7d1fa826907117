/*
 * Works out an existing order again with the current goods and promotions, either to show the
 * outcome or to write it into the order. Both ways share one calculation, so the same gift choice
 * leads to the same bill. Writing makes its own refusals first and only then exchanges goods,
 * lines and sums.
 */
import type { RetriedOrder, RetriedOrderUpdate } from '../../src/platform/staffOrder.ts'
import Big from 'big.js'
import { basketLine } from '../cart/basket.ts'
import { orderLines } from '../cart/cartLine.ts'
import { readGifts } from '../cart/confirming.ts'
import { settle, type Bill } from '../cart/totals.ts'
import { findCoupon } from '../coupons/sampleCoupons.ts'
import { buyerOf, customerOf } from '../customers/customer.ts'
import { hasLeft } from '../deliveries/delivery.ts'
import { Refusal } from '../platform.ts'
import type { State } from '../state.ts'
import { settlePoints, takeGoods } from './books.ts'
import type { Order } from './order.ts'
import { settlePrices } from './staffPrices.ts'
import { newOrder } from './submitting.ts'

/** What an order comes to with its goods as they are now. It keeps its coupon, its points and its loading fee. */
function billOf(state: State, order: Order, chosen: unknown): Bill {
  const customer = customerOf(state, order.customer)
  // Gift lines are left out because `settle` works them out afresh. Goods that no longer make a
  // basket line drop out of the order.
  const lines = order.lines.filter(({ isGift }) => !isGift).flatMap((line) => basketLine(line) ?? [])
  const buyer = buyerOf(state, customer)
  // The points this order has spent are already gone from the balance, so they are added back:
  // 3180 left and 500 spent give 3680 to draw on. A buyer without points stays undefined.
  const points = buyer.points === undefined ? undefined : buyer.points + order.pointsSpent
  const held = customer.coupons.find(({ id }) => id === order.coupon)
  const wishes = {
    coupon: held && findCoupon(held.offer),
    points: { type: order.pointsSpent ? 2 : 0, value: order.pointsSpent } as const,
  }
  // The first `settle` only finds out which gifts are on offer. Promotions without a new choice
  // keep the gifts the order already has, and the second `settle` counts with that choice.
  const gifts = readGifts(chosen)
  const own = order.lines.filter(({ isGift }) => isGift).map(({ product }) => product)
  for (const { promotion, offers } of settle(lines, { ...buyer, points }, wishes).gifts) {
    const kept = offers.map(({ product }) => product.id).filter((id) => own.includes(id))
    if (!gifts.has(promotion)) gifts.set(promotion, kept)
  }
  const bill = settle(lines, { ...buyer, points }, { ...wishes, gifts })
  const { loadingFee } = order.sums
  if (bill.isZero) return { ...bill, loadingFee }
  // Swaps the newly computed loading fee for the order's own: a total of 105 with a fee of 5
  // becomes 108 if the order's fee is 8.
  return { ...bill, loadingFee, total: Big(bill.total).minus(bill.loadingFee).plus(loadingFee).toNumber() }
}

export function retriedOrder(state: State, order: Order, chosen: unknown): RetriedOrder {
  const bill = billOf(state, order, chosen)
  return {
    ProductList: orderLines(state, order.customer, bill),
    Totals: {
      PointDeduction: bill.points,
      TotalDiscountPrice: bill.discount,
      CouponPrice: bill.coupon,
      DistributionPrice: bill.distribution,
    },
  }
}

export function retryOrder(state: State, order: Order, sent: RetriedOrderUpdate): void {
  if (hasLeft(state, order)) throw new Refusal('订单已出库，不能重新计算促销')
  const bill = billOf(state, order, sent.giftData)
  const unchosen = bill.gifts.find(({ chosen, offers }) => offers.length && !chosen.length)
  if (unchosen) throw new Refusal(`请选择 ${unchosen.name} 赠品`)
  const { lines, sums } = newOrder(order.id, order.customer, order.manufacturer, order.createdAt, bill)
  // The old goods must go back while the order still has its old lines. After the exchange the
  // same call takes the new ones.
  takeGoods(state, order, -1)
  Object.assign(order, { lines, sums })
  takeGoods(state, order)
  settlePrices(order, sent)
  settlePoints(state, order)
}
