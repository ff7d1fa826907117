/** "07" */
export const twoDigits = (part: number): string => String(part).padStart(2, '0')

/** "2026-03-09", in the phone's own time. */
export function formatDate(date: Date): string {
  return `${date.getFullYear()}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`
}

/** "2026-03-09 08:05" */
export function formatDateTime(date: Date): string {
  return `${formatDate(date)} ${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`
}

/** The day of a moment as the platform writes it. Where there is no date, it writes the year 1. */
export function dayOf(time: string | null | undefined): string {
  const day = (time ?? '').slice(0, 10)
  return day === '0001-01-01' ? '' : day
}

/** The first day of the current month, as `formatDate` writes it. */
export function getMonthStartDate(today = new Date()): string {
  return formatDate(new Date(today.getFullYear(), today.getMonth(), 1))
}

/** 1 to 12. */
export function nowMonth(today = new Date()): number {
  return today.getMonth() + 1
}

/** How many days a month (1 to 12) of the current year has. */
export function daysInMonth(month = nowMonth(), year = new Date().getFullYear()): number {
  return new Date(year, month, 0).getDate()
}

/** Across the ends of months and years; a negative number goes back. */
export function addDays(date: Date, days: number): Date {
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + days)
}

/** The two dates of a period, swapped if they are the wrong way round. */
export const inOrder = (start: string, end: string): [start: string, end: string] =>
  start && end && end < start ? [end, start] : [start, end]

/** "2026-12-24 10:00:00" as a time of the phone. Some services write a "T" in it, or parts of a second. */
export function moment(text: string | null | undefined): number | undefined {
  const [, date = '', time = '0:00'] =
    /^(\d+[-/]\d+[-/]\d+)(?:[ T](\d+:\d+(?::\d+)?))?/.exec(text ?? '') ?? []
  // Not every phone reads a date with "-" as its own time.
  const moment = new Date(`${date.replaceAll('-', '/')} ${time}`).getTime()
  return Number.isNaN(moment) ? undefined : moment
}
