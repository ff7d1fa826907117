/*
 * Describes the figures at the top of the board and, for some of them, the list that a tap opens.
 * `customers` and `visits` run while the table is built and return an `Opens`, which receives the
 * view and the filter only at the tap. Area and member of the filter go along to each list; the
 * days depend on the card.
 */
import type { View } from '@/phone/view.ts'
import type { CrmOverviewFigures } from '@/platform/visitReports.ts'
import { formatDate, getMonthStartDate } from '@/kit/format/date.ts'
import { reportFilter, timeChange, type CrmFilter } from './crmFilter.ts'

type Opens = (view: View, filter: CrmFilter) => Promise<void>

function shared(filter: CrmFilter) {
  const { SearchStaffId, SearchDepartmentId, AreaId } = reportFilter(filter)
  const { AreaName } = filter
  // The report query spells it `SearchStaffId`, the launch parameters `searchStaffId`.
  return { searchStaffId: SearchStaffId, SearchDepartmentId, AreaId, AreaName, isNewCrm: true }
}

const customers =
  (isAdd: boolean): Opens =>
  (view, filter) => {
    // Only the newly added customers are bound to the filter's time; the card of all cooperating
    // ones passes empty days.
    const period = isAdd ? timeChange(filter) : { startDate: '', endDate: '' }
    return view.open('selectCustomer', { ...shared(filter), ...period, isAdd, isCoo: 1, type: 0 })
  }

type Period = 'day' | 'month' | 'filter'
const visits =
  (period: Period, isSign = false): Opens =>
  (view, filter) => {
    // Today's date is taken at each tap: the board may have been open since yesterday.
    const endDate = formatDate(new Date())
    // On 17 May, "day" runs from the 17th to the 17th and "month" from the 1st to the 17th.
    const startDate = period === 'day' ? endDate : getMonthStartDate()
    const days = period === 'filter' ? timeChange(filter) : { startDate, endDate }
    // Spreading `false` adds no key, so cards without `isSign` leave `IsSign` out altogether.
    return view.open('myCustomerVisit', { ...shared(filter), ...days, ...(isSign && { IsSign: true }) })
  }

/** The figures at the top of the board, and the lists behind them. */
export const overviewCards: { text: string; name: keyof CrmOverviewFigures; open?: Opens }[] = [
  { text: '本月新增客户', name: 'MonthNewCustmerNum' },
  { text: '合作客户', name: 'CooperationCustmerNum', open: customers(false) },
  { text: '未合作客户', name: 'NotCooperationCustmerNum' },
  { text: '我的客户', name: 'StaffustmerNum' },
  { text: '公共客户', name: 'ComCustmerNum' },
  { text: '新增合作客户', name: 'NewCooperationCustmerNum', open: customers(true) },
  { text: '今日拜访次数', name: 'DayVisitNum', open: visits('day') },
  { text: '本月拜访次数', name: 'MonthVisitNum', open: visits('month') },
  { text: '累计拜访', name: 'AllVisitNum', open: visits('filter') },
  { text: '今日打卡次数', name: 'DaySignNum', open: visits('day', true) },
  { text: '本月打卡次数', name: 'MonthSignNum', open: visits('month', true) },
  { text: '累计打卡', name: 'AllSignNum', open: visits('filter', true) },
]
