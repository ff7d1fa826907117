/*
 * Runs settle on lines that basketLine builds from the sample goods, so the expected sums hold
 * only as long as the sample prices, promotions and coupons stay as they are. The helper bill
 * makes the lines and lays a case's changes over a default buyer. A table covers the sums of an
 * order; separate tests cover the spreading of a cut, the choice of gifts and the limits of
 * points.
 */
import { expect, test } from 'vitest'
import { findCoupon } from '../coupons/sampleCoupons.ts'
import { basketLine, type Wanted } from './basket.ts'
import { settle, type Buyer, type Wishes } from './totals.ts'

const buyer: Buyer = { isDistributor: false, paysLoading: true, points: 10_000 }

const bill = (goods: Wanted[], wishes: Wishes = {}, who: Partial<Buyer> = {}) =>
  settle(
    goods.map((wanted) => {
      const line = basketLine(wanted)
      // Unknown goods stop the test here by name, rather than surfacing later as a wrong sum.
      if (!line) throw new Error(`There is no ${wanted.product}`)
      return line
    }),
    { ...buyer, ...who },
    wishes,
  )

const goods = {
  // 118 each, 500-30 / 1000-80 / 3000-300; loading 0.5 each.
  patterned: (count: number) => ({ product: '1000201', count }),
  // 19.9 each, 95% from 10 and 90% from 30.
  cushions: (count: number) => ({ product: '1003901', count }),
  // 86 each, in boxes of 10; gifts from 10 and, of the customer's choice, from 20; members pay 79.12.
  curtains: (count: number, unit = '') => ({ product: '1000101', count, unit }),
}
/**
 * Type 1 spends as many points as allowed and ignores the value.
 */
const all = { type: 1, value: 0 } as const

test.each<[what: string, sums: Partial<ReturnType<typeof bill>>, ...Parameters<typeof bill>]>([
  ['nothing reached', { oldSum: 472, discount: 0, loadingFee: 2, total: 474 }, [goods.patterned(4)]],
  ['an amount off the order', { oldSum: 590, discount: 30, cut: 30, total: 562.5 }, [goods.patterned(5)]],
  ['a rate off the price', { oldSum: 218.9, discount: 10.89, cut: 0, total: 208.01 }, [goods.cushions(11)]],
  [
    'both promotions with a coupon and points',
    { oldSum: 1379, discount: 89.9, coupon: 50, loadingFee: 5, total: 1194.1 },
    [goods.patterned(10), goods.cushions(10)],
    { coupon: findCoupon('7501'), points: all },
  ],
  [
    'a rate coupon for some of the goods',
    { coupon: 43, total: 1030.01 },
    [goods.curtains(10), goods.cushions(11)],
    { coupon: findCoupon('7503') },
  ],
  [
    'a coupon whose amount is missed',
    { coupon: 0, total: 474 },
    [goods.patterned(4)],
    { coupon: findCoupon('7501') },
  ],
  ['member prices', { oldSum: 791.2, total: 796.2 }, [goods.curtains(1, '1000182')], {}, { card: 92 }],
  [
    'a member’s part of the price of their level',
    { oldSum: 14.01, total: 14.01 },
    [goods.cushions(1)],
    {},
    { level: { IdStr: '7301', Name: '金牌客户', Discount: 88 }, card: 80 },
  ],
  [
    'a distributor who sees no loading fee',
    { distribution: 11.2, loadingFee: 0, total: 548.8 },
    [goods.patterned(5)],
    {},
    { isDistributor: true, paysLoading: false },
  ],
  [
    'a coupon worth more than the goods',
    { total: 0.01, isZero: true },
    [{ product: '1006101', count: 1 }],
    { coupon: findCoupon('7502') },
  ],
  [
    'a presale, without its family’s coupons',
    { oldSum: 292, discount: 43.8, coupon: 0, total: 248.2 },
    [{ product: '1000401', count: 2, isPresell: true }],
    { coupon: findCoupon('7502'), points: all },
  ],
])('%s', (_, sums, ...order) => {
  // toMatchObject compares just the sums a case names; the others may be anything.
  expect(bill(...order)).toMatchObject(sums)
})

test('what comes off the order is spread over its lines to the cent', () => {
  const { lines, cut } = bill([
    goods.patterned(3),
    { product: '1000202', count: 2 },
    { product: '1004601', count: 7 },
  ])
  expect(cut).toBe(80)
  // Shares are added as whole cents, because adding fractions such as 0.1 and 0.2 as
  // floating-point numbers would drift. 80 yuan must come out as exactly 8000.
  expect(lines.reduce((sum, { cutShare }) => sum + Math.round(cutShare * 100), 0)).toBe(8000)
})

test('one gift comes by itself, of several the customer chooses one', () => {
  const giftsOf = (count: number, chosen: string[] = []) =>
    bill([goods.curtains(count)], { gifts: new Map([['7003', chosen]]) })
      .lines.filter(({ isGift }) => isGift)
      .map(({ product, count, oldPrice }) => [product.id, count, oldPrice])

  // Nine pieces miss the gift from 10, and ten earn the single one unasked. At 20 the higher step
  // replaces the lower and has several offers, so nothing comes until one is chosen; of two valid
  // choices the first counts, and one that isn't offered counts as none.
  expect(giftsOf(9)).toEqual([])
  expect(giftsOf(10)).toEqual([['1006101', 1, 0]])
  expect(giftsOf(20)).toEqual([])
  expect(giftsOf(20, ['1001201', '1006101'])).toEqual([['1001201', 2, 0]])
  expect(giftsOf(20, ['1007401'])).toEqual([])
})

test.each([
  { choice: { type: 0, value: 500 }, spent: 0, off: 0 },
  { choice: { type: 1, value: 0 }, spent: 5000, off: 50 },
  { choice: { type: 2, value: 120.7 }, spent: 120, off: 1.2 },
  { choice: { type: 2, value: -3 }, spent: 0, off: 0 },
  { choice: { type: 2, value: 99_999 }, spent: 5000, off: 50 },
] as const)('points: $choice takes $off', ({ choice, spent, off }) => {
  // The buyer holds 10,000 points and the goods cost 118, but an order takes at most 50 yuan in
  // points, hence 5000. A wish for 120.7 is rounded down to 120, worth 1.2.
  expect(bill([goods.patterned(1)], { points: choice }).points).toMatchObject({
    DeductionValue: spent,
    DeductionPrice: off,
    MaxDeductionValue: 5000,
  })
})
