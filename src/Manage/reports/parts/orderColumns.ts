import type { OrderDay } from '@/platform/salesFigures.ts'
import { numAdd } from '@/kit/format/decimal.ts'
import { addDays, formatDate } from '@/kit/format/date.ts'
import { formatMoney } from '@/kit/format/money.ts'
import type { DayFigure } from './monthDays.ts'

/** More columns than this can't be told apart on a phone. */
const mostColumns = 92

/** Columns by year, month or day share the first `length` characters of a date like "2026-01-31". */
const byYear = { length: 4, name: (text: string) => `${text}年` }
const steps = [
  { length: 10, name: (text: string) => `${text.slice(5, 7)}月${text.slice(8)}日` },
  { length: 7, name: (text: string) => `${text.slice(0, 4)}年${text.slice(5)}月` },
]

/** How many days a period has, both ends included. */
export const countDays = (begin: string, end: string): number =>
  Math.round((Date.parse(end) - Date.parse(begin)) / 86_400_000) + 1

/** What was ordered in a period as columns: by day, or for a long one by month or year. */
export function orderColumns(days: readonly OrderDay[], begin: string, end: string): DayFigure[] {
  const first = new Date(`${begin}T00:00`)
  const period = Array.from({ length: countDays(begin, end) }, (_, day) => formatDate(addDays(first, day)))
  const columns = (length: number) => new Map(period.map((day) => [day.slice(0, length), 0]))
  const { length, name } = steps.find((step) => columns(step.length).size <= mostColumns) ?? byYear
  const sums = columns(length)
  for (const { Day, OrderPrice } of days) {
    const key = Day.slice(0, length)
    sums.set(key, numAdd(sums.get(key), OrderPrice))
  }
  return [...sums].map(([key, value]) => ({ day: name(key), value, text: formatMoney(value) }))
}
