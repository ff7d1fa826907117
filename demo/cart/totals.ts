import Big from 'big.js'
import type { PointDeduction, PointDeductionType } from '../../src/platform/confirmation.ts'
import { couponOff, type CouponLine, type CouponOffer } from '../coupons/coupon.ts'
import { priceIn, type Promotion } from '../goods/catalogue.ts'
import { presellPrice } from '../goods/presell.ts'
import { memberPrice, usualPrice, type Terms } from '../goods/prices.ts'
import { baseUnits, type BasketLine } from './basket.ts'
import { deductPoints } from './points.ts'
import { cutFor, giftFor, orderGiftFor, rateFor, type EarnedGift } from './promotions.ts'

/** What the shop grants a customer. */
export interface Buyer extends Terms {
  /** Gets the relief of a distributor. */
  isDistributor: boolean
  /** Loading fees are shown, and so charged. */
  paysLoading: boolean
  /** Undefined where points aren't taken. */
  points: number | undefined
}

export interface Wishes {
  /** Product ids of chosen gifts, by promotion. */
  gifts?: Map<string, string[]>
  coupon?: CouponOffer
  points?: { type: PointDeductionType; value: number }
}

export interface PricedLine extends BasketLine {
  /** Of one of the line's unit, before and after promotions. */
  oldPrice: number
  price: number
  isGift: boolean
  isMemberPrice: boolean
  /** The family's promotion, when the line takes part in it. */
  joins?: Promotion
  /** The line's part of what promotions take off the whole order. */
  cutShare: number
}

export interface Bill {
  lines: PricedLine[]
  /** With what the customer chose of each. */
  gifts: (EarnedGift & { chosen: string[] })[]
  oldSum: number
  /** By all promotions, and the part that comes off the order as a whole. */
  discount: number
  cut: number
  coupon: number
  couponRefusal: string
  distribution: number
  points: PointDeduction | undefined
  loadingFee: number
  /** What is to be paid. */
  total: number
  /** There was nothing left to pay, so it costs a cent. */
  isZero: boolean
}

const distributorRelief = 0.02

const cents = (amount: Big): number => amount.round(2, Big.roundHalfUp).toNumber()
const amountOf = ({ price, count }: { price: number; count: number }) => Big(price).times(count)
const sum = <Item>(items: Item[], of: (item: Item) => Big | number): Big =>
  items.reduce((total, item) => total.plus(of(item)), Big(0))

/**
 * The one place where goods get their prices and an order its sums. It shares no arithmetic with the client, so that a
 * wrong sum there shows. Promotions come first, then the coupon, the relief of distributors, and points.
 */
export function settle(basket: BasketLine[], buyer: Buyer, wishes: Wishes = {}): Bill {
  const lines = basket.map((line) => priced(line, buyer))
  const groups = new Map<Promotion, PricedLine[]>()
  for (const line of lines) {
    if (line.joins) groups.set(line.joins, [...(groups.get(line.joins) ?? []), line])
  }

  const earned: EarnedGift[] = []
  for (const [promotion, joined] of groups) {
    for (const family of new Set(joined.map(({ product }) => product.family))) {
      const own = joined.filter(({ product }) => product.family === family)
      const rate = rateFor(own, promotion)
      for (const line of own) line.price = cents(Big(line.oldPrice).times(rate))
    }
    share(joined, cutFor(sum(joined, amountOf), promotion))
    const gift = giftFor(joined, promotion)
    if (gift) earned.push(gift)
  }

  const oldSum = sum(lines, ({ oldPrice, count }) => Big(oldPrice).times(count))
  const cut = sum(lines, ({ cutShare }) => cutShare)
  const net = sum(lines, amountOf).minus(cut)
  const ordinary = lines.filter((line) => !line.presell && !line.package)
  const orderGift = orderGiftFor(
    ordinary[0]?.product.family.manufacturer,
    sum(ordinary, (line) => amountOf(line).minus(line.cutShare)),
  )
  if (orderGift) earned.push(orderGift)
  const gifts = earned.map((gift) => ({ ...gift, chosen: chosenOf(gift, wishes.gifts) }))

  const coupon = wishes.coupon ? couponOff(wishes.coupon, lines.map(couponLine)) : { off: 0, refusal: '' }
  const afterCoupon = net.minus(coupon.off)
  // Packages take no other discount, and are delivered as they are sold.
  const hasPackage = lines.some((line) => line.package)
  const distribution =
    buyer.isDistributor && !hasPackage && afterCoupon.gt(0) ? cents(afterCoupon.times(distributorRelief)) : 0
  const beforePoints = Big(cents(afterCoupon)).minus(distribution)
  const points =
    buyer.points === undefined || !lines.length || hasPackage
      ? undefined
      : deductPoints(
          beforePoints,
          buyer.points,
          wishes.points ?? { type: 0, value: 0 },
          lines.every(({ presell }) => presell) ? '预售商品不可使用积分' : '',
        )
  const loadingFee =
    buyer.paysLoading && !hasPackage
      ? cents(sum(lines, (line) => Big(line.product.family.loadingFee).times(baseUnits(line))))
      : 0
  const total = beforePoints.minus(points?.DeductionPrice ?? 0).plus(loadingFee)

  return {
    lines: [...lines, ...gifts.flatMap(giftLines)],
    gifts,
    oldSum: cents(oldSum),
    discount: cents(Big(cents(oldSum)).minus(cents(net))),
    cut: cents(cut),
    coupon: coupon.off,
    couponRefusal: coupon.refusal,
    distribution,
    points,
    loadingFee,
    total: total.gt(0) ? cents(total) : 0.01,
    isZero: !total.gt(0),
  }
}

function priced(line: BasketLine, buyer: Buyer): PricedLine {
  const { product, unit, presell } = line
  const isMemberPrice = buyer.card !== undefined && !presell && !line.package
  const base = (isMemberPrice ? memberPrice : usualPrice)(product, buyer)
  return {
    ...line,
    oldPrice: priceIn(unit, base),
    price: priceIn(unit, line.packagePrice ?? (presell ? presellPrice(product, presell) : base)),
    isGift: false,
    isMemberPrice,
    joins: presell || line.package ? undefined : product.family.promotion,
    cutShare: 0,
  }
}

/** Spreads an amount over lines by what they cost, to the cent: the last one takes what rounding leaves. */
function share(lines: PricedLine[], amount: number) {
  if (!amount) return
  const whole = sum(lines, amountOf)
  let left = Big(amount)
  lines.forEach((line, index) => {
    line.cutShare =
      index === lines.length - 1 ? left.toNumber() : cents(amountOf(line).times(amount).div(whole))
    left = left.minus(line.cutShare)
  })
}

/** The only gift there is needs no choice. A choice that isn't offered counts as none. */
function chosenOf({ promotion, offers }: EarnedGift, gifts?: Map<string, string[]>): string[] {
  const ids = offers.map(({ product }) => product.id)
  return ids.length === 1 ? ids : (gifts?.get(promotion) ?? []).filter((id) => ids.includes(id)).slice(0, 1)
}

function giftLines({ promotion, name, offers, chosen }: Bill['gifts'][number]): PricedLine[] {
  return offers
    .filter(({ product }) => chosen.includes(product.id))
    .flatMap(({ product, count }) => {
      const unit = product.family.units[0]
      if (!unit) return []
      return {
        id: `${promotion}-${product.id}`,
        product,
        unit,
        count,
        customSpecs: '',
        remark: '',
        inlocation: '',
        package: '',
        promotion: name,
        oldPrice: 0,
        price: 0,
        isGift: true,
        isMemberPrice: false,
        cutShare: 0,
      }
    })
}

const couponLine = (line: PricedLine): CouponLine => ({
  family: line.product.family.id,
  amount: amountOf(line).minus(line.cutShare),
  isLeftOut: line.isGift || line.presell !== undefined || line.package !== '',
})
