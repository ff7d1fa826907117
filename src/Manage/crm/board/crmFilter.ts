import type { LaunchReader } from '@/phone/launch.ts'
import type { LaunchName, PageLaunch } from '@/phone/pages.ts'
import type {
  CrmReportFilter,
  CrmTimeType,
  CustomerStatisticsRow,
  VisitStatisticsRow,
} from '@/platform/visitReports.ts'
import { addDays, formatDate, getMonthStartDate } from '@/kit/format/date.ts'
import type { Member } from '@/shared/people/MemberChoice.vue'

/** The filter of the board and its lists. */
export interface CrmFilter {
  AreaId: string
  AreaName: string
  time: CrmTimeType
  /** First day of the custom period ("自定义"). Choosing another time doesn't clear it. */
  start: string
  end: string
  member: Member
}

export const noMember: Member = { kind: 'department', id: '', name: '' }
export const noCrmFilter: CrmFilter = {
  AreaId: '',
  AreaName: '',
  time: '',
  start: '',
  end: '',
  member: noMember,
}

export const crmTimes: { value: CrmTimeType; text: string }[] = [
  { value: '0', text: '全部' },
  { value: '1', text: '今天' },
  { value: '2', text: '昨天' },
  { value: '3', text: '本月' },
  { value: '4', text: '自定义' },
]

/** Why a period can't be asked for; undefined when it can. */
export function periodRefusal({ time, start, end }: CrmFilter): string | undefined {
  if (time !== '4') return undefined
  if (!start) return '请选择开始时间'
  if (!end) return '请选择结束时间'
  return start > end ? '开始时间不能大于结束时间' : undefined
}

/** The filter as the platform takes it. */
export const reportFilter = ({ AreaId, time, start, end, member }: CrmFilter): CrmReportFilter => ({
  AreaId,
  TimeType: time,
  StartDate: time === '4' ? start : '',
  EndDate: time === '4' ? end : '',
  SearchDepartmentId: member.kind === 'department' ? member.id : '',
  SearchStaffId: member.kind === 'staff' ? member.id : '',
})

/** The filter that a list was opened with. */
export function launchedFilter(launch: LaunchReader<LaunchName<'detailsReportVisitStatistics'>>): CrmFilter {
  const staff = launch.text('SearchStaffId')
  return {
    AreaId: launch.text('AreaId'),
    AreaName: launch.text('AreaName'),
    time: launch.text('TimeType') as CrmTimeType,
    start: launch.text('StartDate'),
    end: launch.text('EndDate'),
    member: staff
      ? { kind: 'staff', id: staff, name: '' }
      : { kind: 'department', id: launch.text('SearchDepartmentId'), name: '' },
  }
}

/** First and last day of the filter's time, for the lists of visits and customers. */
export function timeChange({ time, start, end }: CrmFilter, now = new Date()) {
  const today = formatDate(now)
  const yesterday = formatDate(addDays(now, -1))
  if (time === '1') return { startDate: today, endDate: today }
  if (time === '2') return { startDate: yesterday, endDate: yesterday }
  if (time === '3') return { startDate: getMonthStartDate(now), endDate: today }
  return time === '4' ? { startDate: start, endDate: end } : { startDate: '', endDate: '' }
}

/** The filter in words: area, time and member. */
export function filterTexts({ AreaName, time, start, end, member }: CrmFilter): string[] {
  const period = time === '4' ? `${start}至${end}` : crmTimes.find(({ value }) => value === time)?.text
  return [AreaName, period, member.id && member.name].filter((text): text is string => !!text)
}

const nobody = '00000000-0000-0000-0000-000000000000'

/** The salesman or department of a table's row; where it names none, that of the filter. */
function memberOf(row: VisitStatisticsRow | CustomerStatisticsRow, filter: CrmFilter) {
  const { SearchStaffId, SearchDepartmentId } = reportFilter(filter)
  const hasDepartment = row.DepartmentIdStr && !('TotalQty' in row && String(row.DepartmentIdStr) === '0')
  return {
    searchStaffId: !row.StaffId || row.StaffId === nobody ? SearchStaffId : row.StaffId,
    SearchDepartmentId: hasDepartment ? row.DepartmentIdStr : SearchDepartmentId,
  }
}

const areaOf = ({ AreaId, AreaName }: CrmFilter) => ({ AreaId, AreaName })

/** Launch parameters for the list of visits behind a row. */
export const visitsBehind = (row: VisitStatisticsRow, filter: CrmFilter) => ({
  ...memberOf(row, filter),
  ...timeChange(filter),
  ...areaOf(filter),
  isNewCrm: true,
})

/** Launch parameters for the customers behind a figure: "" all, 1 those who cooperate, 0 the others. */
export function customersBehind(
  row: CustomerStatisticsRow,
  isCoo: '' | 0 | 1,
  filter: CrmFilter,
): PageLaunch['selectCustomer'] {
  const member = memberOf(row, filter)
  return {
    ...member,
    ...timeChange(filter),
    ...areaOf(filter),
    isNewCrm: true,
    isAdd: false,
    isCoo,
    type: member.searchStaffId || member.SearchDepartmentId ? 3 : 2,
  }
}

/** Widths of the bars, in percent of the first one. */
export function barWidths(rows: readonly VisitStatisticsRow[]): string[] {
  const first = rows[0]?.VisitQty ?? 0
  return rows.map(({ VisitQty }) => (first > 0 ? `${((VisitQty / first) * 100).toFixed(1)}%` : '0%'))
}
