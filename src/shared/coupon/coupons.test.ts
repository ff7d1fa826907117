/*
 * Checks the short texts for a coupon's offer, worth, condition and count.
 */
import { expect, it } from 'vitest'
import type { Coupon } from '@/platform/goods.ts'
import { couponCondition, couponCount, couponTips, couponValue } from './coupons.ts'

const coupon = (more: Partial<Coupon>) =>
  ({ Type: 1, Threshold: 0, NominalValue: 10, Discount: 0, LeadQty: 0, MaxQty: 1, ...more }) as Coupon
/**
 * `NominalValue` is 0 because `couponValue` prefers an amount to a rate.
 */
const rate = (Threshold: number) => coupon({ Type: 3, Threshold, NominalValue: 0, Discount: 8 })

it('two coupons at most are told in short', () => {
  expect(couponTips([coupon({}), coupon({ Threshold: 100 }), rate(200)])).toEqual(['立减10', '满100元减10'])
  // The threshold of -1 gives an empty tip, which is dropped before the cut to two, so both rates
  // are told.
  expect(couponTips([coupon({ Threshold: -1 }), rate(0), rate(200)])).toEqual(['打8折', '满200元打8折'])
})

it('a coupon says what it is worth and from when', () => {
  expect(couponValue(coupon({}))).toEqual({ amount: 10 })
  expect(couponValue(rate(0))).toEqual({ rate: '8折' })
  expect([rate(0), rate(200)].map(couponCondition)).toEqual(['无门槛', '满200可用'])
})

it('a coupon counts only what is held, from two on', () => {
  // The first isn't claimed, the second is held once; only the third meets both conditions.
  const counts = [coupon({ MaxQty: 3 }), coupon({ LeadQty: 1 }), coupon({ LeadQty: 1, MaxQty: 3 })]
  expect(counts.map(couponCount)).toEqual(['', '', '3张'])
})
