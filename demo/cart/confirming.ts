/*
 * Turns cart entries or posted goods into basket lines and has them priced as a bill. goodsOf
 * chooses the source by the type of list: the cart for cart and shopping-list types, the posted
 * text for other types. billFor then reads the customer's choice of gifts, coupon and points and
 * passes it to settle together with the lines. Goods that can't form a line and coupons that can't
 * be used end in a Refusal, before settle is reached.
 */
import type { CartListType, GiftEntry } from '../../src/platform/cart.ts'
import type { PointDeductionType } from '../../src/platform/confirmation.ts'
import { findCoupon } from '../coupons/sampleCoupons.ts'
import { buyerOf, type Customer } from '../customers/customer.ts'
import { pricePackages } from '../packages/packagePrices.ts'
import { Refusal } from '../platform.ts'
import { readList } from '../reading.ts'
import type { State } from '../state.ts'
import { basketLine, fromCart, type BasketLine } from './basket.ts'
import { cartOf } from './cart.ts'
import { settle, type Bill } from './totals.ts'

/** Goods as pages hand them over; which names they use depends on the page. */
export interface HandedOver {
  pid?: string | number
  salePid?: string | number
  buycount?: string | number
  saleCount?: string | number
  count?: string | number
  unitId?: string
  customSpecs?: string
  flag?: string
  salePressId?: string | number
  salesPresid?: string | number
  wid?: string | number
  /** Of a fixed-price package: false for goods that are bought as a whole. */
  IsFixed?: boolean | string
  remark?: string
  inlocationValue?: string
}

export function handedOver(text: unknown): BasketLine[] {
  const entries = readList<HandedOver>(text)
  const lines = entries.map((entry) => {
    // The first name that is present wins, and ?? skips only null and undefined: a buycount of 0
    // stays 0 even if saleCount is 3.
    const line = basketLine({
      product: String(entry.pid ?? entry.salePid ?? ''),
      count: entry.buycount ?? entry.saleCount ?? entry.count ?? 0,
      unit: entry.unitId,
      customSpecs: entry.customSpecs,
      remark: entry.remark,
      inlocation: entry.inlocationValue,
      package: entry.wid ? String(entry.wid) : '',
      isPresell: Number(entry.salePressId ?? entry.salesPresid ?? 0) > 0,
    })
    // One incomplete entry refuses the whole request instead of being dropped. This also keeps
    // lines and entries at the same indexes, which the lookup below relies on.
    if (!line) throw new Refusal('商品信息不完整，请重新选择')
    return line
  })
  // String() makes the boolean false and the text "false" alike. A missing IsFixed becomes
  // "undefined" and so doesn't count as false.
  return pricePackages(lines, (index) => String(entries[index]?.IsFixed) === 'false')
}

/** The goods of a list: from the cart what is ticked, from other pages what they hand over. */
export function goodsOf(
  state: State,
  customer: string,
  type: CartListType,
  { promotion = '', handOver }: { promotion?: string; handOver?: unknown } = {},
): BasketLine[] {
  const isList = type === 'PromCart' || type === 'PromConfimorder'
  if (!isList && type !== 'cart' && type !== 'Confimorder') return handedOver(handOver)
  // reverse() works in place, but on the copy that filter made, so state.cart keeps its order. The
  // plain cart is asked for with an empty promotion.
  const entries =
    isList && !promotion
      ? // Some requests for a shopping list don't name it.
        state.cart.filter((entry) => entry.customer === customer && entry.promotion).reverse()
      : cartOf(state, customer, isList ? promotion : '')
  // The two cart types keep unticked entries too, while the two confirming types take ticked ones
  // and drop goods that are off the shelf or can't be ordered. Entries for which fromCart yields
  // nothing disappear.
  return entries
    .filter(({ isChecked }) => isChecked || type === 'cart' || type === 'PromCart')
    .flatMap((entry) => fromCart(entry, state) ?? [])
    .filter(({ product }) => !type.endsWith('Confimorder') || (product.isPutaway && product.family.isOrder))
}

/** Chosen gifts by promotion. */
export function readGifts(text: unknown): Map<string, string[]> {
  const gifts = new Map<string, string[]>()
  for (const { PromotionId, Id } of readList<GiftEntry>(text)) {
    // Map keys compare strictly, so both ids become strings. Entries for 7003 with 1001201 and
    // then 1006101 give "7003" the list ["1001201", "1006101"], in that order; settle later takes
    // the first that is on offer.
    gifts.set(String(PromotionId), [...(gifts.get(String(PromotionId)) ?? []), String(Id)])
  }
  return gifts
}

export interface Choice {
  gifts?: unknown
  /** The id of a coupon that the customer holds; "" and "0" for none. */
  coupon?: string
  /**
   * Type 0 spends nothing and type 1 the most possible; value matters for the remaining type.
   */
  points?: { type: PointDeductionType; value: number }
}

export function billFor(state: State, customer: Customer, lines: BasketLine[], choice: Choice = {}): Bill {
  return settle(lines, buyerOf(state, customer), {
    gifts: readGifts(choice.gifts),
    coupon: heldCoupon(customer, choice.coupon),
    points: choice.points,
  })
}

function heldCoupon({ coupons }: Customer, id = '') {
  if (!id || id === '0') return undefined
  // A coupon that is already used is treated like one the customer doesn't hold, and so is one
  // whose offer can't be found: all end in the same refusal.
  const held = coupons.find((one) => one.id === id && !one.usedBy)
  const offer = held && findCoupon(held.offer)
  if (!offer) throw new Refusal('优惠券不存在或已使用')
  return offer
}
