/*
 * Checks that planTime speaks of a plan only for state 0 with a planId, and says nothing without a
 * VTime.
 */
import { expect, it } from 'vitest'
import { planTime } from './planRow.ts'

it.each([
  [{ state: 0, planId: '7', VTime: '2026-07-03 09:30' }, '计划拜访:2026-07-03 09:30'],
  [{ state: 0, planId: '', VTime: '2026-07-03 09:30' }, '拜访时间:2026-07-03 09:30'],
  [{ state: 2, planId: '7', VTime: '2026-07-03 09:30' }, '拜访时间:2026-07-03 09:30'],
  [{ state: 0, planId: '7', VTime: '' }, ''],
] as const)('%o says "%s"', (row, text) => {
  expect(planTime(row)).toBe(text)
})
