/*
 * Builds the platform's query for a list of visits in two ways. On the ordinary page, startFilter
 * reads the launch parameters once, the user changes the resulting filter, and visitQuery
 * translates it for each page of results. For a figure of the reports, drillQuery takes its
 * filters straight from the launch parameters and adds just the page number and the search text.
 * visitHeads decides separately which titles stand above the list.
 */
import type { LaunchReader } from '@/phone/launch.ts'
import type { LaunchName } from '@/phone/pages.ts'
import type { VisitQuery, VisitTimeType } from '@/platform/visits.ts'
import type { Member } from '@/shared/people/MemberChoice.vue'
import type { Session } from '@/kit/session/session.ts'
import { isStaff } from '@/kit/session/staff.ts'

/**
 * startFilter also checks the launch parameter against this list, so a value missing here can't be
 * preset by a link to the page.
 */
export const timeTypes: readonly { value: VisitTimeType; text: string }[] = [
  { value: '0', text: '全部' },
  { value: '1', text: '今天' },
  { value: '2', text: '昨天' },
  { value: '3', text: '本月' },
  { value: '4', text: '自定义' },
]

/** The filter of a list of visits, as the page shows it. */
export interface VisitFilter {
  /**
   * Kept as typed; visitQuery trims it.
   */
  key: string
  /**
   * Only the id is sent. An empty one stands for no chosen state.
   */
  state: { id: string; name: string }
  time: VisitTimeType
  /**
   * start and end may be filled while another period is chosen; they are sent only when time is
   * "4".
   */
  start: string
  end: string
  isDesc: boolean
  area: { id: string; name: string }
  /**
   * Either a person or a department. Its kind decides which query field receives the id, so the
   * two are never sent together.
   */
  member: Member
  /** Only one's own visits. */
  isOwn: boolean
}

export function startFilter(launch: LaunchReader<LaunchName<'myCustomerVisit'>>): VisitFilter {
  // An unknown or absent TimeType finds nothing and becomes "0": "9", for example, shows visits of
  // all times.
  const time = timeTypes.find(({ value }) => value === launch.text('TimeType'))
  // A staff id wins over a department id. With neither, the member is a department with an empty
  // id, which narrows nothing down.
  const staff = launch.text('searchStaffId')
  return {
    key: '',
    state: { id: '', name: '' },
    time: time?.value ?? '0',
    start: launch.text('startDate'),
    end: launch.text('endDate'),
    isDesc: true,
    area: { id: '', name: '' },
    member: staff
      ? { kind: 'staff', id: staff, name: '' }
      : { kind: 'department', id: launch.text('SearchDepartmentId'), name: '' },
    isOwn: false,
  }
}

/** Titles above the list. Where there are two, they are tabs: the team's visits, and one's own. */
export function visitHeads(
  { IsSign, isNewCrm }: { IsSign: boolean; isNewCrm: boolean },
  session: Pick<Session, 'LogingType' | 'IsOrdinaryStaff'>,
): readonly string[] {
  // Must come first: a list of sign-ins has one title whatever the account is.
  if (IsSign) return ['打卡列表']
  // Two tabs need a staff account that isn't ordinary staff, outside isNewCrm.
  return isNewCrm || !isStaff(session) || session.IsOrdinaryStaff ? ['拜访列表'] : ['团队拜访', '个人拜访']
}

export function visitQuery(
  filter: VisitFilter,
  { pageIndex, IsSign, IsOrdinaryStaff }: { pageIndex: number; IsSign: boolean; IsOrdinaryStaff: boolean },
): VisitQuery {
  const { time, member } = filter
  // Gives the id for the matching kind and "" for the other: staff 3003 yields searchStaffId
  // "3003" and DepartmentId "".
  const idOf = (kind: Member['kind']) => (member.kind === kind ? member.id : '')
  return {
    startTime: time === '4' ? filter.start : '',
    endTime: time === '4' ? filter.end : '',
    isHistory: true,
    isAllHistory: false,
    pageIndex,
    IsPlan: false,
    DepartmentId: idOf('department'),
    pageSize: 10,
    key: filter.key.trim(),
    IsSign,
    CustomerVisitStateId: filter.state.id,
    OrderField: 1,
    IsDesc: filter.isDesc,
    TimeType: time,
    DataType: IsOrdinaryStaff || filter.isOwn ? 2 : 1,
    searchStaffId: idOf('staff'),
    AreaId: filter.area.id,
  }
}

/** Query for the visits behind a figure of the reports, by the filter in the launch parameters. */
export const drillQuery = (
  launch: LaunchReader<LaunchName<'myCustomerVisit'>>,
  { pageIndex, key }: { pageIndex: number; key: string },
): VisitQuery => ({
  startTime: launch.text('startDate'),
  endTime: launch.text('endDate'),
  isHistory: true,
  isAllHistory: false,
  pageIndex,
  IsPlan: false,
  DepartmentId: launch.text('SearchDepartmentId'),
  pageSize: 20,
  key: key.trim(),
  IsSign: launch.flag('IsSign'),
  CustomerVisitStateId: '',
  IsDesc: true,
  TimeType: '0',
  DataType: 11,
  searchStaffId: launch.text('searchStaffId'),
  AreaId: launch.text('AreaId'),
})
