import { webService } from './call.ts'
import type { AccountTypeCode } from './records.ts'

const { get } = webService('DodovarUverodaziZiduvev')

interface Asker {
  dbkey: string
  /** The manufacturer or dealer whose sales are meant. */
  parentId: string | undefined
  userId: string | undefined
  userType: AccountTypeCode | undefined
}

/** Days are "2026-01-31"; an empty field filters nothing. */
export interface SalesQuery extends Asker {
  beginTime: string
  endTime: string
  staffId: string
  areaId: string
  categoryId: string
  pageIndex: number
  pageSize: number
}

/** More filters, for all reports except `GetStaffChartData`. */
export interface RankQuery extends SalesQuery {
  customerId: string
  /** A dealer. */
  agencyId: string
  /** The level of customers. */
  leveId: string
}

interface Rank {
  OrderCount: number
  OrderPrice: number | string
  /** The share of the total, 0.25 for a quarter. */
  PricePercent: number
}

export interface StaffOrderRank extends Rank {
  Staff: string
}

export const GetStaffChartData = get<SalesQuery, { List?: StaffOrderRank[] }>('GetStaffChartData', {
  reply: 'record',
})

export interface OrderRank extends Rank {
  Name: string
}

/** The name and the fields are this project's choice. Who ordered for how much, the most first. */
export const GetCustomerChartData = get<RankQuery, { List?: OrderRank[] }>('GetCustomerChartData', {
  reply: 'record',
})

/** The name and the fields are this project's choice. How much was ordered in each sales area, the most first. */
export const GetAreaChartData = get<RankQuery, { List?: OrderRank[] }>('GetAreaChartData', {
  reply: 'record',
})

/** The name and the fields are this project's choice. How much was ordered of each product, the most first. */
export const GetProductChartData = get<RankQuery, { List?: OrderRank[] }>('GetProductChartData', {
  reply: 'record',
})

/** The name and the fields are this project's choice. How much was ordered in each category of goods, the most first. */
export const GetCategoryChartData = get<RankQuery, { List?: OrderRank[] }>('GetCategoryChartData', {
  reply: 'record',
})

export interface OrderDay {
  /** "2026-01-31" */
  Day: string
  OrderCustomer: number
  OrderCount: number
  OrderPrice: number
}

export interface OrderDays {
  /** Days without orders are missing. The newest is first. */
  List?: OrderDay[]
  OrderCountSum: number
  OrderCustomerSum: number
  OrderPriceSum: number
}

/** The name and the fields are this project's choice. What was ordered day by day, and in the whole period. */
export const GetOrderChartData = get<RankQuery, OrderDays>('GetOrderChartData', { reply: 'record' })

/** How many orders and receipts wait for somebody, and how this month goes. */
export interface HomeData {
  OrderCheck: number
  FinanceCheck: number
  NotOutPut: number
  NotShipments: number
  ReceiveCheck: number
  TodayMoney: number
  TodayCount: number
  YesterdayMoney: number
  YesterdayCount: number
  ThisMonthMoney: number
  ThisMonthCount: number
  LastMonthMoney: number
  LastMonthCount: number
  /** Today's check-ins, and of how many salesmen. */
  businessTimes: number
  businessCount: number
}

/** The name and the fields are this project's choice. */
export const GetHomeData = get<Asker, HomeData>('GetHomeData', { reply: 'record' })
