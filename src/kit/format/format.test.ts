/*
 * Checks the formatting helpers of this folder with fixed inputs: exact decimals, money, badges,
 * phone numbers and dates. The date helpers get their day or year passed in, so no result depends
 * on the current day.
 */
import { expect, test } from 'vitest'
import { badgeText } from './badge.ts'
import { addDays, formatDate, daysInMonth, getMonthStartDate } from './date.ts'
import {
  formatDecimal,
  numAdd,
  numCompare,
  numDiv,
  numFixed,
  numMulti,
  numRound,
  numSub,
  numSum,
} from './decimal.ts'
import { formatMoney } from './money.ts'
import { phoneInGroups } from './phone.ts'

test('decimals are exact, and text that is no number counts as 0', () => {
  // Plain floating point gives 2.1999999999999997 here.
  expect(numSub(3.3, 1.1)).toBe(2.2)
  expect(numDiv(numMulti(2500, 6), 1000000)).toBe(0.015)
  expect(numAdd('0.1', ' 0.2 ')).toBe(0.3)
  expect(numAdd('--', 5)).toBe(5)
  expect(numSum([null, undefined, '', 'x', '1.10', 2.2])).toBe(3.3)
  expect(numDiv(5, 0)).toBe(0)
  // As a binary fraction 1.005 lies just below the half; `Big` rounds its written digits instead.
  expect(numRound(1.005)).toBe(1.01)
  // Without `numCompare`, `sort` would compare as text and put '10' first.
  expect(['10', 9, '9.5'].sort(numCompare)).toEqual([9, '9.5', '10'])
  // Rounding leaves "-0.00", and `numFixed` removes the sign of a zero.
  expect(numFixed(-0.001)).toBe('0.00')
})

test.each([
  [12.5, '12.5'],
  [12, '12'],
  [100, '100'],
  [0, '0'],
  [1.005, '1.01'],
  ['12.50', '12.50'],
  [undefined, undefined],
])('formatDecimal(%s) is %s', (value, text) => expect(formatDecimal(value)).toBe(text))

test('money, badges and phone numbers', () => {
  expect([formatMoney(1280), formatMoney('-5.5'), formatMoney(undefined, '¥')]).toEqual([
    '￥1280.00',
    '-￥5.50',
    '¥0.00',
  ])
  expect([0, '', 'x', '3', 99, 100].map(badgeText)).toEqual(['', '', '', '3', '99', '99+'])
  expect([phoneInGroups('13800138000'), phoneInGroups('0571-88001234')]).toEqual([
    '138\u00a00013\u00a08000',
    '0571-88001234',
  ])
})

test('dates across the ends of months and years', () => {
  expect(formatDate(addDays(new Date(2026, 0, 1), -1))).toBe('2025-12-31')
  expect(getMonthStartDate(new Date(2026, 2, 31))).toBe('2026-03-01')
  expect([daysInMonth(2, 2024), daysInMonth(2, 2026), daysInMonth(12, 2026)]).toEqual([29, 28, 31])
})
