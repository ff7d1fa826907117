import type { RankQuery } from '@/platform/salesFigures.ts'
import { formatDate, getMonthStartDate } from '@/kit/format/date.ts'
import type { Person } from '@/shared/people/lists.ts'

/** A report's filter. Except for the period, each field has an id and a name; both are "" when it isn't filtered by. */
export interface ReportFilter {
  beginTime: string
  endTime: string
  customer: Person
  dealer: Person
  staff: Person
  level: Person
  area: Person
  category: Person
}

/** A report's filters, without its period. */
export type ReportQuestion = Exclude<keyof ReportFilter, 'beginTime' | 'endTime'>

const all: Person = { id: '', name: '' }
export const newAnswers = (): Pick<ReportFilter, ReportQuestion> => ({
  customer: all,
  dealer: all,
  staff: all,
  level: all,
  area: all,
  category: all,
})

/** A new filter, with this month up to today as the period. */
export const newReportFilter = (now = new Date()): ReportFilter => ({
  beginTime: getMonthStartDate(now),
  endTime: formatDate(now),
  ...newAnswers(),
})

const questions = Object.keys(newAnswers()) as ReportQuestion[]

/** The names that a report is filtered by. */
export const narrowedTo = (filter: ReportFilter): string[] =>
  questions.map((question) => filter[question].name).filter(Boolean)

/** The filter as the platform's statistics take it. */
export const rankQuery = (filter: ReportFilter): Partial<RankQuery> => ({
  beginTime: filter.beginTime,
  endTime: filter.endTime,
  customerId: filter.customer.id,
  agencyId: filter.dealer.id,
  staffId: filter.staff.id,
  leveId: filter.level.id,
  areaId: filter.area.id,
  categoryId: filter.category.id,
})
