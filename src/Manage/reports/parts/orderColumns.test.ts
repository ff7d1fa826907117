/*
 * Checks that the length of a period decides between columns by day, month and year, and that
 * columns without orders stay, with a sum of zero.
 */
import { expect, test } from 'vitest'
import { countDays, orderColumns } from './orderColumns.ts'

const day = (Day: string, OrderPrice: number) => ({ Day, OrderPrice, OrderCount: 1, OrderCustomer: 1 })
// As the platform sends them, the newest first.
const days = [day('2026-03-01', 0.2), day('2026-02-28', 0.1), day('2026-02-02', 5)]

// A year has too many days for 92 columns, so it shows 12 months. The last period touches 132
// months, so it shows the 12 years from 2015 to 2026.
test.each([
  ['2026-02-27', '2026-03-02', 4, ['02月27日 ￥0.00', '02月28日 ￥0.10', '03月01日 ￥0.20']],
  ['2026-01-01', '2026-12-31', 12, ['2026年01月 ￥0.00', '2026年02月 ￥5.10', '2026年03月 ￥0.20']],
  ['2015-06-01', '2026-05-31', 12, ['2015年 ￥0.00']],
])('the columns from %s to %s', (begin, end, count, first) => {
  const inPeriod = days.filter(({ Day }) => Day >= begin && Day <= end)
  const columns = orderColumns(inPeriod, begin, end)
  expect(columns).toHaveLength(count)
  expect(columns.slice(0, first.length).map(({ day, text }) => `${day} ${text}`)).toEqual(first)
})

test('a period of one day has one', () => expect(countDays('2026-03-01', '2026-03-01')).toBe(1))
