import { formatDateTime, daysInMonth, twoDigits } from '@/kit/format/date.ts'

/** "YYYY-MM", "YYYY-MM-DD" or "YYYY-MM-DD hh:mm". */
export type DatePrecision = 'month' | 'day' | 'minute'

const wheels = { month: 2, day: 3, minute: 5 }
const units = ['年', '月', '日', '时', '分']

/** The parts of a date's text, one for each wheel; those of `now` when it holds no date. */
export function dateParts(text: string, precision: DatePrecision, now = new Date()): string[] {
  const isDate = /^\d{4}-\d{2}(-\d{2}( \d{2}:\d{2}(:\d{2})?)?)?$/.test(text.trim())
  const parts = (isDate ? text.trim() : formatDateTime(now)).split(/[- :]/)
  const rest = formatDateTime(now).split(/[- :]/)
  return withRealDay(rest.slice(0, wheels[precision]).map((part, index) => parts[index] ?? part))
}

export function dateText(parts: readonly string[]): string {
  const [year, month, day, hour, minute] = parts
  return [year, month, day].filter(Boolean).join('-') + (hour ? ` ${hour}:${minute}` : '')
}

/** Replaces a day that the month doesn't have, such as the 31st, by the month's last day. */
export function withRealDay(parts: readonly string[]): string[] {
  return parts.map((part, index) =>
    index === 2 && Number(part) > lastDay(parts) ? String(lastDay(parts)) : part,
  )
}

export function dateColumns(parts: readonly string[], firstYear: number, lastYear: number) {
  const ranges = [
    [Math.min(firstYear, Number(parts[0])), Math.max(lastYear, Number(parts[0]))],
    [1, 12],
    [1, lastDay(parts)],
    [0, 23],
    [0, 59],
  ] as const
  return parts.map((_, wheel) => {
    const [from, to] = ranges[wheel] ?? [0, 0]
    return Array.from({ length: to - from + 1 }, (_, index) => {
      const value = twoDigits(from + index)
      return { value, text: value + units[wheel] }
    })
  })
}

function lastDay([year, month]: readonly string[]): number {
  return daysInMonth(Number(month), Number(year))
}
