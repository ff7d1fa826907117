import Big from 'big.js'
import type { CouponOffer } from '../data/coupons.ts'

const day = 24 * 3_600_000

export const couponPeriod = ({ from, to }: CouponOffer, today = Date.now()) => ({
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
