const two = (part: number) => String(part).padStart(2, '0')

/** "2026-03-09", in the phone's own time. */
export function formatDate(date: Date): string {
  return `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`
}

/** "2026-03-09 08:05" */
export function formatDateTime(date: Date): string {
  return `${formatDate(date)} ${two(date.getHours())}:${two(date.getMinutes())}`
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
export function getMonthDays(month = nowMonth(), year = new Date().getFullYear()): number {
  return new Date(year, month, 0).getDate()
}

/** Across the ends of months and years; a negative number goes back. */
export function addDays(date: Date, days: number): Date {
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + days)
}
