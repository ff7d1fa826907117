import { ajax } from './call.ts'

// The platform writes its own name in both ways.
const { post } = ajax('visit')
const { get } = ajax('Visit')

/** "" none, 0 all time, 1 today, 2 yesterday, 3 this month, 4 the days that are named. */
export type CrmTimeType = '' | '0' | '1' | '2' | '3' | '4'

/** At most one of department and member of staff is set. */
export interface CrmReportFilter {
  AreaId: string
  TimeType: CrmTimeType
  StartDate: string
  EndDate: string
  SearchDepartmentId: string
  SearchStaffId: string
}

export interface CrmOverviewFigures {
  MonthNewCustmerNum: number
  CooperationCustmerNum: number
  NotCooperationCustmerNum: number
  StaffustmerNum: number
  ComCustmerNum: number
  NewCooperationCustmerNum: number
  DayVisitNum: number
  MonthVisitNum: number
  AllVisitNum: number
  DaySignNum: number
  MonthSignNum: number
  AllSignNum: number
}

export const GetReportCustomerDataByWhere = post<CrmReportFilter, CrmOverviewFigures>(
  'GetReportCustomerDataByWhere',
)

/** A department, or one member of staff. Each "Parent" figure is a second count, which stands in brackets. */
interface StatisticsRow {
  Name: string
  /** May be "" or "0". */
  DepartmentIdStr: string
  /** All zeros where the row stands for nobody in particular. */
  StaffId: string
}

export interface VisitStatisticsRow extends StatisticsRow {
  VisitQty: number
  ParentVisitQty: number
}

export interface CustomerStatisticsRow extends StatisticsRow {
  TotalQty: number
  ParentTotalQty: number
  CooperationQty: number
  ParentCooperationQty: number
  NoCooperationQty: number
  ParentNoCooperationQty: number
}

type StatisticsPage = CrmReportFilter & { PageIndex: number; PageCount: number }

export const GetReportVisitStaffData = post<StatisticsPage, VisitStatisticsRow[]>('GetReportVisitStaffData')

export const GetReportVisitCustomerData = post<StatisticsPage, CustomerStatisticsRow[]>(
  'GetReportVisitCustomerData',
)

export interface FunnelStage {
  /** How far staff are with a customer. */
  CustomerVisitState: string
  Num: number
}

export const GetReportVisitStateData = get<Record<string, never>, FunnelStage[]>('GetReportVisitStateData')

export interface ClockInRank {
  name: string
  count: number
}

/** How often each salesman has checked in; without dates, this month. */
export const monthClockIn = post<
  { userId: string; area: string; startTime: string; endTime: string; pageIndex: number; pageSize: number },
  ClockInRank[]
>('monthClockIn', { encoding: 'form' })

/** This month's check-ins, from its first day. */
export const MonthClockInTotal = post<Record<string, never>, { Count: number }[]>('MonthClockInTotal')

/** How often one customer was visited. */
export interface CustomerVisits {
  CustomerId: string
  CustomerName: string
  LevelName: string
  IsCooperation: boolean
  VisitQty: number
}

/** The name and the fields are this project's choice. `CusIds`: joined by commas. */
export const GetCustomerVisitStatistics = post<{ CusIds: string }, CustomerVisits[]>(
  'GetCustomerVisitStatistics',
)
