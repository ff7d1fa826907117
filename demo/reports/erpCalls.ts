import { ReceiptState } from '../../src/platform/payment.ts'
import { OpenAPIQuery } from '../../src/platform/erp.ts'
import type { Customer } from '../customers/customer.ts'
import type { Platform } from '../platform.ts'
import { onePage } from '../reading.ts'
import type { State } from '../state.ts'
import { dayOf, grouped, salesOf, sumOf } from './sales.ts'

interface Moved {
  customer: Customer
  day: string
  amount: number
}

/** The manufacturer's own ERP knows the same sales and receipts. */
export function serveErp(platform: Platform, state: State): void {
  const staffName = ({ salesman }: Customer) =>
    state.accounts.find(({ Id }) => Id === salesman)?.Name ?? '总部'

  platform.serve(
    OpenAPIQuery,
    ({ method, parameters, mid, ts, pagenum, pagesize }) => {
      const owner = state.accounts.find(({ Type, ManufacturersId }) => Type === 1 && ManufacturersId === mid)
      if (!owner || !/^\d{10}$/.test(ts)) return { message: '接口参数不正确' }
      const sales: Moved[] = salesOf(state, owner)
      const buyers = [...new Set(sales.map(({ customer }) => customer))]
      const receipts = state.payments.flatMap((one): Moved[] => {
        const customer = buyers.find(({ Id }) => Id === one.customer)
        return customer && one.kind === 3 && one.state === ReceiptState.received
          ? [{ customer, day: dayOf(one.at), amount: one.money }]
          : []
      })
      const sum = (moved: Moved[], of: Customer[], start: string) =>
        sumOf(moved.filter(({ customer, day }) => of.includes(customer) && day.startsWith(start))).toFixed(2)
      const isActive = (row: { saleMoneysMonth: string; payMoneysMonth: string }) =>
        Number(row.saleMoneysMonth) > 0 || Number(row.payMoneysMonth) > 0

      if ('date' in parameters) {
        const day = parameters.date
        const month = day.slice(0, 7)
        const rows = grouped(buyers, staffName).map(([saleName, own]) => ({
          saleName,
          saleMoneysDay: sum(sales, own, day),
          saleMoneysMonth: sum(sales, own, month),
          payMoneysDay: sum(receipts, own, day),
          payMoneysMonth: sum(receipts, own, month),
          totalSaleMoneysDay: sum(sales, buyers, day),
          totalSaleMoneysMonth: sum(sales, buyers, month),
          totalPayMoneysDay: sum(receipts, buyers, day),
          totalPayMoneysMonth: sum(receipts, buyers, month),
        }))
        const active = rows.filter(isActive)
        return { list: onePage(active, pagenum, pagesize), total: active.length }
      }
      if (method !== 'RptCustomerSales') return { message: `没有报表 ${method}` }
      const year = String(parameters.year)
      const month = `${year}-${String(parameters.month).padStart(2, '0')}`
      const rows = buyers.map((customer) => ({
        saleName: staffName(customer),
        custNo: customer.Id,
        custName: customer.CustomerName,
        saleMoneysMonth: sum(sales, [customer], month),
        saleMoneysYear: sum(sales, [customer], year),
        payMoneysMonth: sum(receipts, [customer], month),
        payMoneysYear: sum(receipts, [customer], year),
        totalSaleMoneysMonth: sum(sales, buyers, month),
        totalSaleMoneysYear: sum(sales, buyers, year),
        totalPayMoneysMonth: sum(receipts, buyers, month),
        totalPayMoneysYear: sum(receipts, buyers, year),
      }))
      const active = rows.filter(isActive)
      return { list: onePage(active, pagenum, pagesize), total: active.length }
    },
    ['method', 'mid', 'ts'],
  )
}
