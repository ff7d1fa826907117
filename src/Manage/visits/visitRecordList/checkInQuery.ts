import type { LaunchReader } from '@/phone/launch.ts'
import type { LaunchName } from '@/phone/pages.ts'
import type { CheckInQuery } from '@/platform/visits.ts'

interface Choice {
  id: string
  name: string
}

/** The filter of the check-ins, without their dates. */
export interface CheckInFilters {
  /** 0 all customers, 1 the headquarters' own, 2 those of one dealer. */
  range: 0 | 1 | 2
  dealer: Choice
  customer: Choice
  staff: Choice
  levelId: string
  area: Choice
}

const none: Choice = { id: '', name: '' }
export const noFilters: CheckInFilters = {
  range: 0,
  dealer: none,
  customer: none,
  staff: none,
  levelId: '',
  area: none,
}

type Page = { pageIndex: number; startTime: string; endTime: string }
const pageSize = 20

export const checkInQuery = (filters: CheckInFilters, page: Page): CheckInQuery => ({
  pageSize,
  ...page,
  area: filters.area.id,
  userId: filters.staff.id,
  customerId: filters.customer.id,
  customerRange: filters.range,
  agencyId: filters.range === 2 ? filters.dealer.id : '',
  levelId: filters.levelId,
})

/** Query for the check-ins behind a figure of the reports. App and browsers use different names for the last day. */
export const drillQuery = (
  launch: LaunchReader<LaunchName<'visitRecordList'>>,
  pageIndex: number,
): CheckInQuery => ({
  ...checkInQuery(noFilters, {
    pageIndex,
    startTime: launch.text('startDate'),
    endTime: launch.text('endTime') || launch.text('endDate'),
  }),
  area: launch.text('AreaId'),
  DepartmentId: launch.text('SearchDepartmentId'),
  userId: launch.text('searchStaffId'),
})
