import { settings } from '../settings.ts'
import { ajaxtimeout, defineCall, type BareReply } from './call.ts'

/** What one salesman sold to one customer, and was paid. Sums are shown as they come; the totals stand on every row. */
export interface ErpCustomerSales {
  saleName: string
  custNo: string
  custName: string
  saleMoneysMonth: number | string
  saleMoneysYear: number | string
  payMoneysMonth: number | string
  payMoneysYear: number | string
  totalSaleMoneysMonth: number | string
  totalSaleMoneysYear: number | string
  totalPayMoneysMonth: number | string
  totalPayMoneysYear: number | string
}

/** What a salesman sold, and was paid, on a day and in its month. */
export interface ErpStaffSales {
  saleName: string
  saleMoneysDay: number | string
  saleMoneysMonth: number | string
  payMoneysDay: number | string
  payMoneysMonth: number | string
  totalSaleMoneysDay: number | string
  totalSaleMoneysMonth: number | string
  totalPayMoneysDay: number | string
  totalPayMoneysMonth: number | string
}

/** The parameters and the rows of each report. */
export interface ErpReports {
  /** Numbers, or texts such as "03". */
  RptCustomerSales: { parameters: { year: number | string; month: number | string }; row: ErpCustomerSales }
  /** "2026-01-31" */
  RptSales: { parameters: { date: string }; row: ErpStaffSales }
}

export interface ErpPage<Row> {
  /** Missing when the report can't be had; then `message` says why. */
  list?: Row[]
  /** Rows of the whole report. */
  total?: number
  message?: string
}

export const OpenAPIQuery = defineCall<
  {
    method: keyof ErpReports
    pagesize: '20'
    pagenum: number
    mid: string
    ts: string
    parameters: Readonly<ErpReports[keyof ErpReports]['parameters']>
  },
  BareReply<ErpPage<ErpCustomerSales | ErpStaffSales>>
>({
  name: 'OpenAPIQuery',
  server: 'erp',
  path: '/api/OpenAPIQuery',
  verb: 'POST',
  encoding: 'json',
  timeout: ajaxtimeout,
  reply: 'record',
})

/** One page of a report. */
export const askErp = <Report extends keyof ErpReports>(
  method: Report,
  parameters: Readonly<ErpReports[Report]['parameters']>,
  pagenum: number,
) =>
  OpenAPIQuery({
    method,
    pagesize: '20',
    pagenum,
    mid: settings.erpManufacturerId.toUpperCase(),
    ts: settings.erpTimestamp,
    parameters,
  }) as Promise<BareReply<ErpPage<ErpReports[Report]['row']>>>
