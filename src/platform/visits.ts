import { ajax } from './call.ts'

const { get, post } = ajax('visit')

/** 0 not made yet, 1 checked in, 2 signed back and to be written up, 3 ended. */
export type VisitStateCode = 0 | 1 | 2 | 3

/** What a reminder's interval counts: 1 minutes, 2 hours, 3 days. */
export type RemindUnitCode = '1' | '2' | '3'

/** A salesman's visit to a customer, planned or made, as lists deliver it. */
export interface VisitRecord {
  id: string
  planId?: string
  state: VisitStateCode
  /** The customer. */
  name: string
  CustomerId: string
  /** The salesman. */
  UserName?: string
  /** "2026-07-03 09:30": when it is planned, and once it is made, when that was. */
  VTime?: string
  DayOfWeek?: string
  content?: string
  /** Formatted for display. */
  Number?: string
  CustomerVisitState?: string
  LevelName?: string
  /** 3 signed up by phone and not yet made formal. */
  AccountType?: number
  IsCooperation?: boolean
}

/** "0" all, "1" today, "2" yesterday, "3" this month, "4" the days that are named. */
export type VisitTimeType = '0' | '1' | '2' | '3' | '4'

export interface VisitQuery {
  startTime: string
  endTime: string
  isHistory?: boolean
  isAllHistory: boolean
  pageIndex: number
  /** Of the plans, those for today or all others. */
  isPlanTotay?: boolean
  /** Plans, or the visits that were made. */
  IsPlan: boolean
  DepartmentId?: string
  pageSize: number
  /** The customer's name or phone. */
  key: string
  /** Only where the salesman checked in. */
  IsSign?: boolean
  CustomerVisitStateId?: string
  /** 1: by the time of the visit. */
  OrderField?: 1
  IsDesc?: boolean
  TimeType?: VisitTimeType
  /** 1 the team's, 2 one's own, 11 those that the other fields say. */
  DataType?: 1 | 2 | 11
  searchStaffId: string
  AreaId?: string
}

export const queryRecords = post<VisitQuery, VisitRecord[]>('queryRecords')

/** The salesman leaves the customer. */
export const signBack = post<{ id: string }>('signBack')

export const DelRecords = get<{ id: string }>('DelRecords')

export interface VisitDetail {
  customerName?: string
  area?: string
  userName?: string
  visitTime?: string
  signBackTime?: string
  visitAddress?: string
  /** The photo of the shop. */
  imgPathUrl?: string
  imgPathUrlList?: string[]
  nextTime?: string
  isRemind?: boolean
  remindTime?: string
  interval?: string
  CustomerVisitState?: string
  content?: string
  VisitCustomerId?: string
  LinkmanPhone?: string
  LevelName?: string
  state?: string | number
}

export const getRecordDetail = get<{ id: string }, VisitDetail>('getRecordDetail')

export interface CheckIn {
  Id: string
  VisitTime?: string
  UserName?: string
  CustomerName?: string
}

export interface CheckInQuery {
  pageSize: number
  pageIndex: number
  startTime: string
  endTime: string
  area: string
  DepartmentId?: string
  userId: string
  customerId: string
  /** 0 all customers, 1 the headquarters' own, 2 those of one dealer. */
  customerRange: 0 | 1 | 2
  agencyId: string
  levelId: string
}

export const GetStaffRecordList = post<CheckInQuery, CheckIn[]>('GetStaffRecordList', { encoding: 'form' })

/** How far a salesman is with a customer, in the manufacturer's own words. */
export interface CustomerVisitStateEntry {
  IdStr: string
  CustomerVisitState: string
}

export const GetCustomerVisitStateData = get<Record<string, never>, CustomerVisitStateEntry[]>(
  'GetCustomerVisitStateData',
)

/** What became of a visit that has its check-in already. */
export interface VisitSummary {
  /** Sent again under the same id it changes what was saved. */
  id: string
  visitRecordId: string
  /** To the minute, or "". */
  nextVisitTime: string
  ci: string
  content: string
  isRemind: boolean
  remindTime: string
  interval: string
  unit: RemindUnitCode
  customerId: string
  CustomerVisitStateId: string
}

export interface VisitConclusion extends VisitSummary {
  /** "" without a plan. */
  planId: string
  address: string
  longitude: string
  latitude: string
  /** With a check-in. */
  IsClock: boolean
}

const timeout = 30_000

export const AddSignConclusion = post<VisitConclusion>('AddSignConclusion', { encoding: 'form', timeout })

export const addConclusion = post<VisitSummary>('addConclusion', { encoding: 'form', timeout })

export interface ClockIn {
  planId: string
  address: string
  /** The visit's. */
  id: string
  longitude: string
  latitude: string
  customerId: string
}

/** Checks in at a customer without writing anything up. */
export const clockIn = post<ClockIn>('clockIn')

/** Whom a visit is about to be made to. */
export interface VisitContext {
  /** The visit's id: that of a plan stays the same, also once the visit was made. */
  recordId: string
  /** Its plan, where the platform names it. */
  visitId?: string
  customerId: string
  customerName: string
  address?: string
  /** What the plan says. */
  content?: string
}

/** The name and the fields are this project's choice. The visit of a plan; without one, a new visit to the customer. */
export const getVisitInfo = get<{ planId: string; customerId: string }, VisitContext>('getVisitInfo')

export interface Reminder {
  isRemind: boolean
  /** To the minute. */
  remindTime: string
  /** How much of its unit lies between two reminders. */
  intervalPlan: string
  unitPlan: RemindUnitCode
}

export interface VisitPlan extends Reminder {
  /** The phone makes it for a new one: what is saved twice is one plan. */
  id: string
  customerId: string
  customerName: string
  address: string
  /** To the minute. */
  visitTime: string
  content: string
  /** When the visit was made after all. */
  madeTime?: string
  /** The visit, as far as it has come. */
  visit?: { id: string; state: VisitStateCode }
}

/** The name and the fields are this project's choice. */
export const getPlanInfo = get<{ id: string }, VisitPlan>('getPlanInfo')

/** The name and the fields are this project's choice. */
export const savePlan = post<Omit<VisitPlan, 'customerName' | 'address' | 'madeTime' | 'visit'>>('savePlan')

/** The name and the field are this project's choice. */
export const deletePlan = post<{ id: string }>('deletePlan')

/** The name and the fields are this project's choice. The visits that were made to one customer, the newest first. */
export const GetCustomerVisitList = post<
  { CustomerId: string; PageIndex: number; PageSize: number },
  VisitRecord[]
>('GetCustomerVisitList')

/** What one customer has ordered. 0 is all; whoever filters sends the words and codes of their choices. */
export interface CustomerOrderQuery {
  CustomerId: string
  /** "YYYY-MM-DD", or "" for an open end. */
  StartDate: string
  EndDate: string
  OrderNo: string
  Payment: 0 | string
  OrderType: 0 | string
  OrderState: 0 | string
  PageIndex: number
  PageSize: 20
}

export interface CustomerOrderRow {
  IdStr: string
  OrderNo: string
  IsSpecial?: boolean
  /** Goods that are made to measure. */
  IsCustomSpec?: boolean
  DistributionCommissionGrantId?: string
  IsChangeOrder?: boolean
  /** How much of it was passed on to another seller. */
  ChangeOrderQty?: number
  /** 3 an order of linked packages. */
  WType?: number
  OrderStateName: string
  NewSumPrice: number
  PaymentStateName: string
  CreateTimeStr: string
}

export interface CustomerOrdersPage {
  /** Of all orders that match. */
  SumOrderPrice: number
  PaymentAmount: number
  WaitPaymentAmount: number
  OrderList: CustomerOrderRow[]
}

export const GetCustomerOrders = post<CustomerOrderQuery, CustomerOrdersPage>('GetCustomerOrders')

interface Scheduled {
  id: string
  /** Of a visit; a task has a `TaskStateCode`. */
  state: VisitStateCode
  name: string
  /** Formatted for display. */
  time?: string
}

/** What a salesman has to do: a visit that is planned, or a task. */
export interface ScheduleItem extends Scheduled {
  /** 0 a visit, 1 a task. */
  Type: 0 | 1
  /** Of a visit. */
  planId?: string
  /** The salesman, or who processes the task. */
  UserName?: string
  /** Its day, in milliseconds. */
  date?: number
}

/** What was planned, or with `isHistory` what is over. */
export const queryPlanRecords = post<
  { startTime: string; endTime: string; isHistory: boolean; pageIndex: number; pageSize: number },
  ScheduleItem[]
>('queryPlanRecords')

/** The visits and tasks of one day. The id of a visit is that of its plan. */
export const dayPlan = get<
  { visitTime: string },
  (Scheduled & { type: ScheduleItem['Type']; userName?: string })[]
>('dayPlan')
