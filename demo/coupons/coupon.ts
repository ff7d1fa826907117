import type { Coupon } from '../../src/platform/goods.ts'
import Big from 'big.js'
import type { Customer } from '../customers/customer.ts'
import { findFamily, isOffered } from '../goods/catalogue.ts'
import { moment } from '../reading.ts'
import type { State } from '../state.ts'

/** A coupon that customers can claim. */
export interface CouponOffer {
  id: string
  manufacturer: string
  name: string
  /** 1 takes an amount off, 3 a rate. */
  type: 1 | 3
  /** The amount from which it can be used; 0 for any. */
  threshold: number
  nominal: number
  /** 9 leaves 90%. */
  discount: number
  /** Days from today. */
  from: number
  to: number
  /** Families of goods; none for all. */
  families: string[]
}

/** A coupon that a customer has claimed. */
export interface HeldCoupon {
  id: string
  offer: string
  /** The order that used it; otherwise "". */
  usedBy: string
}

const day = 24 * 3_600_000

const couponPeriod = ({ from, to }: CouponOffer, today: number) => ({
  begin: new Date(today + from * day),
  end: new Date(today + to * day),
})

/** What a line counts for coupons, after all promotions. */
export interface CouponLine {
  family: string
  amount: Big
  /** Gifts, presales and packages take no coupons. */
  isLeftOut: boolean
}

/** What a coupon takes off an order, or why it takes nothing. */
export function couponOff(offer: CouponOffer, lines: CouponLine[]): { off: number; refusal: string } {
  const refuse = (refusal: string) => ({ off: 0, refusal })
  if (offer.to < 0) return refuse('优惠券已过期')
  if (offer.from > 0) return refuse('优惠券还没到使用时间')
  const open = lines.filter((line) => !line.isLeftOut)
  if (!open.length) return refuse('预售、套餐商品不可使用优惠券')
  const fitting = open.filter(({ family }) => !offer.families.length || offer.families.includes(family))
  if (!fitting.length) return refuse('订单中没有适用的商品')
  const amount = fitting.reduce((sum, line) => sum.plus(line.amount), Big(0))
  if (amount.lt(offer.threshold)) {
    return refuse(`适用商品还差${Big(offer.threshold).minus(amount).toFixed(2)}元`)
  }
  const off = offer.type === 3 ? amount.times(Big(10).minus(offer.discount)).div(10) : Big(offer.nominal)
  return { off: off.round(2, Big.roundHalfUp).toNumber(), refusal: '' }
}

export const claimed = ({ coupons }: Customer, { id }: CouponOffer) =>
  coupons.filter((one) => one.offer === id).length

/** Each customer can claim a coupon once, so who has spent it has no more use for it. */
export const isSpent = ({ coupons }: Customer, { id }: CouponOffer): boolean => {
  const held = coupons.filter((one) => one.offer === id)
  return held.length > 0 && held.every(({ usedBy }) => usedBy)
}

/** What a coupon is worth, whoever has it. */
export const couponTerms = (offer: CouponOffer) => ({
  CouponName: offer.name,
  TypeName: offer.type === 3 ? '折扣' : offer.threshold ? '满减' : '立减',
  Threshold: offer.threshold,
  NominalValue: offer.nominal,
  Discount: offer.discount,
})

/** A coupon as its customer sees it, claimed or to be claimed. */
export function couponData(state: State, offer: CouponOffer, owner: Customer): Coupon {
  const count = claimed(owner, offer)
  const { begin, end } = couponPeriod(offer, state.startedAt)
  const terms = couponTerms(offer)
  return {
    IdStr: offer.id,
    ...terms,
    TypeName: `${terms.TypeName}券`,
    Type: offer.type,
    EffectiveTimeBeginStr: moment(begin).slice(0, 10),
    EffectiveTimeEndStr: moment(end).slice(0, 10),
    IsProductOpen: offer.families.length ? 1 : 0,
    ProductIdStrList: offer.families.flatMap((id) => findFamily(id)?.products.find(isOffered)?.id ?? []),
    LeadQty: count,
    // A customer can claim one; the others are gifts.
    MaxQty: count || 1,
  }
}
