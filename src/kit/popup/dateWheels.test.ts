/*
 * Checks the path from a text to wheel parts and back, and that the day wheel fits its month.
 * Parts that a text lacks come from `now`, which is passed in to keep the results fixed.
 */
import { expect, test } from 'vitest'
import { dateColumns, dateParts, dateText, withRealDay } from './dateWheels.ts'

const now = new Date(2026, 2, 9, 8, 5)

test.each([
  ['', 'day', '2026-03-09'],
  ['2025-12-31', 'day', '2025-12-31'],
  ['2025-12-31', 'minute', '2025-12-31 08:05'],
  ['2025-12-31 23:59', 'minute', '2025-12-31 23:59'],
  ['2025-12-31 23:59:30', 'day', '2025-12-31'],
  ['2025-12', 'month', '2025-12'],
  ['请选择', 'month', '2026-03'],
] as const)('"%s" with the precision of a %s is %s', (text, precision, shown) => {
  expect(dateText(dateParts(text, precision, now))).toBe(shown)
})

test('the days follow the month', () => {
  expect(withRealDay(['2024', '02', '31'])).toEqual(['2024', '02', '29'])
  // 1949 lies before the range, so the year wheel starts there instead of at 1950.
  const [years, months, days] = dateColumns(['1949', '02', '01'], 1950, 2030)
  expect([years?.[0], months?.length, days?.at(-1)]).toEqual([
    { value: '1949', text: '1949年' },
    12,
    { value: '28', text: '28日' },
  ])
})
