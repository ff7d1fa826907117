/*
 * Pins the wording of recencyText on both sides of its limits, with the clock fixed at noon.
 */
import { expect, it } from 'vitest'
import { recencyText } from './recency.ts'

// Days are full spans of 24 hours, not calendar days: 23 hours ago is still today, 24 hours and a
// minute is one day.
it.each([
  ['2026-07-29 13:00:00', '今天来过'],
  ['2026-07-31 09:00:00', '今天来过'],
  ['2026-07-29 11:59:00', '最近一次浏览1天前'],
  ['2026/7/29 9:05:00', '最近一次浏览1天前'],
  ['2026-07-01 12:00:00', '最近一次浏览29天前'],
  ['2026-06-30 12:00:00', '最近一次浏览一个月前'],
  ['2026-05-31 12:00:00', '很久没来过了'],
  ['', '很久没来过了'],
  [undefined, '很久没来过了'],
])('a visit at %s is "%s" on 30 July at noon', (time, text) => {
  expect(recencyText(time, new Date('2026-07-30T12:00:00').getTime())).toBe(text)
})
