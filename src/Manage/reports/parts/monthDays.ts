import { nowMonth, twoDigits } from '@/kit/format/date.ts'

export interface DayFigure {
  /** "12月05日" */
  day: string
  value: number
  /** The value as it is read: "￥120.00". */
  text: string
}

/** The days of this month up to today, each with its figure. */
export function monthDays(
  valueOf: (day: number) => number,
  textOf: (value: number) => string,
  today = new Date(),
): DayFigure[] {
  return Array.from({ length: today.getDate() }, (_, index) => {
    const value = valueOf(index + 1)
    return { day: `${twoDigits(nowMonth(today))}月${twoDigits(index + 1)}日`, value, text: textOf(value) }
  })
}
