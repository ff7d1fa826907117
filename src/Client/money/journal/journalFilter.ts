import type { PaymentFilter } from '@/platform/customer.ts'

export const noFilter: PaymentFilter = { PaymentType: 0, StartTime: '', EndTime: '' }

/** The rows that a month's heading stands above: the first of each month. */
export function monthStarts<Row extends { YeahMonth?: string }>(rows: readonly Row[]): Set<Row> {
  const known = new Set<string>()
  return new Set(
    rows.filter(({ YeahMonth }) => {
      if (!YeahMonth || known.has(YeahMonth)) return false
      known.add(YeahMonth)
      return true
    }),
  )
}
