import { ajax } from './call.ts'

const { get, post } = ajax('Rebate')

export interface RebateAccount {
  /** The party whose commission the account earns. */
  AffiDataId?: string
  /** 0 and 1 see everybody's commissions, 2 only their own. */
  Type?: number
  IsShowRebateAmout?: boolean
}

export const GetAccountType = get<Record<string, never>, RebateAccount>('GetAccountType')

/** In yuan, to be shown as they come. */
export interface RebateTotals {
  WaitOrderAmount: number | string
  CompleteOrderAmount: number | string
  AllOrderAmount: number | string
}

export const GetOrderRebateData = post<Record<string, never>, RebateTotals>('GetOrderRebateData')

/** Whose commissions: 0 customers, 1 salesmen, 2 deliverers. */
export type RebateParty = 0 | 1 | 2

/** The commissions of one customer, salesman or deliverer. */
export interface RebateSummaryRow extends RebateTotals {
  AffiDataId: string
  UserName: string
  /** How it is reckoned, in words. */
  RebateTypeStr: string
  /** How many orders have their commission settled, and how many wait for that. */
  CompleteOrderNum: number
  WaitOrderNum: number
}

interface Page {
  PageIndex: number
  PageCount: number
}

export interface RebateQuery {
  Type: RebateParty
  /** A name or phone number. */
  Key: string
  /** When the orders were placed: "2026-01-31", or "" for an open end. */
  BeginTime: string
  EndTime: string
  /** 0 all, 1 a part of the sum, 2 fixed for each of the goods. */
  RebateType: 0 | 1 | 2
}

/** One page of a list. The totals of all pages stand beside `List`, or in `RebateTotals`. */
export interface Summed<Row> extends Partial<RebateTotals> {
  List?: Row[]
  RebateTotals?: RebateTotals
}

export const GetRebateList = post<RebateQuery & Page, Summed<RebateSummaryRow>>('GetRebateList', {
  encoding: 'form',
})

/** An order and its commission. The states are words. */
export interface RebateOrderRow {
  OrderNo: string
  Amount: number | string
  OrderTime: string
  RebateAmount: number | string
  OrderState: string
  PaymentState: string
  SettlementState: string
}

/** `Type`: 0 orders under way, 1 to be settled, 2 settled. */
export const GetRebateDetailList = post<
  { AffiDataId: string; Type: 0 | 1 | 2 } & Page,
  Summed<RebateOrderRow> & { UserName: string }
>('GetRebateDetailList', { encoding: 'form' })
