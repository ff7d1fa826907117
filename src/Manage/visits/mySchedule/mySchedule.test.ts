/*
 * Checks the calendar's pure helpers: headings of days, button texts, the grid of a month and the
 * reading of swipes. The cases sit at the limits where an answer changes.
 */
import { expect, it } from 'vitest'
import { swipeOf, weeksOf } from './month.ts'
import { dayHeading, stateText } from './schedule.ts'

// Calendar days count, not hours: midnight is tomorrow although it is one hour away, and the last
// day of December leads into the next year.
it.each([
  ['2026-07-31T09:00', '2026-07-31T23:00', '今天 星期五'],
  ['2026-08-01T00:00', '2026-07-31T23:00', '明天 星期六'],
  ['2027-01-01T09:00', '2026-12-31T08:00', '明天 星期五'],
  ['2024-03-05T09:00', '2024-03-07T08:00', '2024年3月5日 星期二'],
])('%s is headed on %s by "%s"', (day, today, heading) => {
  expect(dayHeading(new Date(day).getTime(), new Date(today))).toBe(heading)
})

it('a day that nobody has set is said to be open', () => {
  expect(dayHeading(undefined)).toBe('时间待定')
})

// State 7 is unknown to both tables: a visit then reads as ended, a task as void.
it.each([
  [0, 2, false, '写记录'],
  [0, 2, true, '已结束'],
  [1, 2, true, '已完成'],
  [0, 7, false, '已结束'],
  [1, 7, false, '已作废'],
])('an item of type %i in state %i (of a day: %s) is "%s"', (Type, state, isOfDay, text) => {
  expect(stateText({ Type, state } as Parameters<typeof stateText>[0], isOfDay)).toBe(text)
})

// Months count from 0, so 7 is August. It starts on a Saturday: 6 empty places and 31 days make
// 37, which needs six weeks.
it('a month fills whole weeks from Sunday on', () => {
  expect(weeksOf(2026, 7)).toEqual([
    [0, 0, 0, 0, 0, 0, 1],
    [2, 3, 4, 5, 6, 7, 8],
    [9, 10, 11, 12, 13, 14, 15],
    [16, 17, 18, 19, 20, 21, 22],
    [23, 24, 25, 26, 27, 28, 29],
    [30, 31, 0, 0, 0, 0, 0],
  ])
  // February 2026 starts on a Sunday and has 28 days, so exactly four weeks suffice.
  expect(weeksOf(2026, 1)).toHaveLength(4)
})

// A move must exceed 20 to count, and sideways is tested first: 21 across beats 90 down.
it.each([
  [21, 90, 'back'],
  [-21, 0, 'on'],
  [20, 21, 'unfold'],
  [0, -21, 'fold'],
  [-20, 20, undefined],
])('a finger that moves by %i and %i wants %s', (x, y, swipe) => {
  expect(swipeOf(x, y)).toBe(swipe)
})
