/*
 * Gathers the records behind the home's reports, each loading and renewing on its own. Orders and
 * visits become one entry per day through `monthDays`, and the five rankings share one way of
 * asking and one line format. Whether visits are loaded is decided once, when the function is
 * called, and `renew` follows the same decision. The list of check-ins stands apart: it isn't
 * loaded at the start, and `renew` leaves it out.
 */
import {
  GetAreaChartData,
  GetCategoryChartData,
  GetCustomerChartData,
  GetOrderChartData,
  GetProductChartData,
  GetStaffChartData,
  type OrderRank,
  type StaffOrderRank,
} from '@/platform/salesFigures.ts'
import type { BareReply } from '@/platform/call.ts'
import { monthClockIn, MonthClockInTotal } from '@/platform/visitReports.ts'
import { formatMoney } from '@/kit/format/money.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { storage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { monthDays } from '@/Manage/reports/parts/monthDays.ts'
import { clockInLine, orderLine } from '@/Manage/reports/parts/ranks.ts'
import { previewSize, salesQuery } from '@/Manage/reports/parts/salesQuery.ts'

/** This month's reports on the home: orders and check-ins by day, and rankings. */
export function useHomeReports() {
  const { session } = usePage()

  // Asks for up to 31 rows, enough for one per day in the longest month.
  const orders = useRecord(
    () => GetOrderChartData(salesQuery(session, { pageSize: 31 })),
    ({ data }) => {
      // Keys the sums by day number: "YYYY-MM-07" is cut to "07" and becomes 7. Days without
      // orders are missing from the map and count as 0 below.
      const sums = new Map(data?.List?.map(({ Day, OrderPrice }) => [Number(Day.slice(8)), OrderPrice]))
      return data && monthDays((day) => sums.get(day) ?? 0, formatMoney)
    },
  )

  type Ranked = BareReply<{ List?: (OrderRank | StaffOrderRank)[] }>
  const ranking = (ask: () => Promise<Ranked>) => useRecord(ask, ({ data }) => data?.List?.map(orderLine))
  // A function, so that the query is built anew for every request instead of once for as long as
  // the page lives.
  const query = () => salesQuery(session)
  const rankings = [
    {
      id: 'thisMonthCusotmer',
      title: '本月客户订货排行',
      page: 'orderCustomerChart',
      record: ranking(() => GetCustomerChartData(query())),
    },
    {
      id: 'thisMonthArea',
      title: '本月地区订货排行',
      page: 'orderAreaChart',
      record: ranking(() => GetAreaChartData(query())),
    },
    {
      id: 'thisMonthProduct',
      title: '本月商品订货排行',
      page: 'productChart',
      record: ranking(() => GetProductChartData(query())),
    },
    {
      id: 'thisMonthCategory',
      title: '本月商品类别排行',
      page: 'productCategoryChart',
      record: ranking(() => GetCategoryChartData(query())),
    },
    {
      id: 'thisMonthStaff',
      title: '本月业务员订单金额排行',
      page: 'stafforderChart',
      record: ranking(() => GetStaffChartData(query())),
    },
  ] as const

  const showsVisits = storage.get('isShowStaffCheck') === true
  // Here the position gives the day: day 1 reads entry 0, and a day beyond the end of the list
  // counts as 0.
  const visits = useRecord(
    () => MonthClockInTotal({}),
    ({ BizData }) =>
      BizData &&
      monthDays(
        (day) => BizData[day - 1]?.Count ?? 0,
        (count) => `${count}次`,
      ),
    { immediate: showsVisits },
  )

  const clockIns = useRecord(
    () =>
      monthClockIn({ userId: '', area: '', startTime: '', endTime: '', pageIndex: 1, pageSize: previewSize }),
    ({ BizData }) => BizData?.map(clockInLine),
    { immediate: false },
  )

  async function renew(): Promise<void> {
    // Visits are skipped when they aren't shown, since renewing would request them in spite of
    // `immediate`.
    const shown = [orders, ...rankings.map(({ record }) => record), ...(showsVisits ? [visits] : [])]
    await Promise.all(shown.map((record) => record.renew()))
  }

  return { orders, rankings, visits, showsVisits, clockIns, renew }
}
