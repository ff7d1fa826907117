/*
 * Pins down how a special price behaves when the goods, the loading fee or the promotions around
 * it change. The cases share one stored order: `changed` replays staff's steps on fresh edits of
 * it and returns the expected total, while `retried` feeds the same edits into the totals of
 * recalculated promotions. The last test merges two people's edits of that order and looks at the
 * conflicts reported.
 */
import { expect, test } from 'vitest'
import type { CartLine } from '@/platform/cart.ts'
import type { StaffOrderDetail, StaffOrderLine, StaffPrices } from '@/platform/staffOrder.ts'
import { merge } from '@/kit/form/merge.ts'
import { orderTotals } from '@/shared/confirm/totals.ts'
import { changePrices, pricesFor } from '@/shared/orders/specialPrice.ts'
import { editsOf, expectedTotal, netGoodsIn, staffRows } from './staffEdits.ts'

/**
 * Eight at 82.70 are 661.60; with the carpet's 438.40 that makes the 1100 of `OldSumPrice`.
 */
const curtains = (OrderCount: number) => ({ Price: 82.7, OrderCount }) as StaffOrderLine
/** 8 curtains and a carpet. Without its special price the order costs 1012.00. */
const order = {
  IsSpecial: true,
  NewSumPrice: 900,
  OldSumPrice: 1100,
  PrivilegePrice: 60,
  CouponPrice: 30,
  PointDeductionPrice: 10,
  DistributionPrice: 0,
  LoadingFeePrice: 12,
  ProductDetailList: [curtains(8), { Price: 438.4, OrderCount: 1 }],
} as StaffOrderDetail

/** Changes the order on its page, step by step: the number of curtains, or prices as staff type them. */
function changed(...steps: (number | Partial<StaffPrices>)[]): string {
  // `edits.lines` starts as the order's own array, so a step puts in a new one: writing into it
  // would change `order` for later cases.
  const edits = editsOf(order)
  for (const step of steps) {
    // Worked out again before each step, because a typed price becomes a discount on the goods of
    // that moment: 500.00 typed at net 1000 means 500 off, also after the goods change.
    const netGoods = netGoodsIn(order, edits)
    const shown = pricesFor(edits, netGoods)
    if (typeof step === 'number') edits.lines = [curtains(step), order.ProductDetailList[1]!]
    else Object.assign(edits, changePrices(edits, { ...shown, ...step }, netGoods))
  }
  return expectedTotal(order, edits)
}

/** Works its promotions out anew, with what the platform takes off then. */
function retried(TotalDiscountPrice: number, CouponPrice: number, DeductionPrice: number): string {
  // 1100 less 60, 30 and 10 leaves 1000, and the granted 100 makes it 900. The fee of 12 isn't
  // added to a special price.
  const lines = [{ Count: 1, OldPrice: 1100, TotalLoadingFee: 12 } as CartLine]
  const PointDeduction = { DeductionPrice } as CartLine['PointDeduction'] & object
  const totals = { TotalDiscountPrice, CouponPrice, PointDeduction, DistributionPrice: 0 }
  return orderTotals(lines, { ...editsOf(order), IsLoadingFeePower: true }, totals).payable
}

// The stored 900 is 100 below the net 1000, and that 100 stays. For 80 curtains: 7054.40 - 100 of
// promotions - 100 = 6854.40. For one: 521.10 - 200 = 321.10.
test.each<[string, price: string, expected: string]>([
  ['the same goods', changed(), '900.00'],
  ['more goods', changed(80), '6854.40'],
  ['fewer goods', changed(1), '321.10'],
  ['more goods and back', changed(80, { specialCauseStr: '开业' }, 8), '900.00'],
  ['another loading fee', changed({ loadingFee: '50.00' }), '900.00'],
  ['a price typed for more goods', changed(80, { specicalPrice: '5000.00' }), '5000.00'],
  ['less than nothing', changed({ specicalPrice: '500.00' }, 1), '0.01'],
  [
    'less than nothing, and back',
    changed({ specicalPrice: '500.00' }, 1, { loadingFee: '50.00' }, 8),
    '500.00',
  ],
  ['taken back', changed({ specicalPrice: '' }), '1012.00'],
  ['taken back, with another fee', changed({ specicalPrice: '' }, { loadingFee: '50.00' }), '1050.00'],
  ['promotions as they were', retried(60, 30, 10), '900.00'],
  ['promotions that take more off', retried(160, 30, 10), '800.00'],
  ['neither coupon nor points', retried(60, 0, 0), '940.00'],
  ['promotions that leave nothing', retried(1000, 30, 10), '0.01'],
])('a special price follows the goods: %s', (_, price, expected) => {
  expect(price).toBe(expected)
})

test('who is asked whose special price counts reads prices, never what they take off', () => {
  const before = editsOf(order)
  const mine = {
    ...before,
    ...changePrices(before, { ...before, specicalPrice: '950.00' }, netGoodsIn(order, before)),
  }
  const conflictsWith = (theirs: Partial<StaffOrderDetail>) =>
    merge(staffRows, { before, mine, now: editsOf({ ...order, ...theirs }) }).conflicts
  expect(conflictsWith({ LoadingFeePrice: 50 })).toEqual([])
  expect(conflictsWith({ NewSumPrice: 800 })).toEqual([{ row: '特批价', mine: '950.00', theirs: '800.00' }])
  // Both prices read 950.00, but theirs takes 550 off a net 1500 and mine 50 off 1000. It is a
  // conflict, yet without amounts, as they would look the same.
  expect(conflictsWith({ NewSumPrice: 950, OldSumPrice: 1600 })).toEqual([{ row: '特批价' }])
})
