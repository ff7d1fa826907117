import Big from 'big.js'
import {
  GetAccountStatement,
  GetCustomerBankAccount,
  SaveCustomerBankAccount,
  ReceiptState,
} from '../../src/platform/payment.ts'
import { OrderStage } from '../../src/platform/order.ts'
import { totalOf } from '../orders/books.ts'
import type { Platform } from '../platform.ts'
import { moment } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'

/** A customer's own bank account, and its monthly statements. */
export function serveMoneyPapers(platform: Platform, state: State): void {
  const { tenant, customer } = rights(state)

  platform.serve(
    GetCustomerBankAccount,
    ({ customerId, dbkey }) => customer(customerId, tenant(dbkey)).bankAccount ?? '',
    ['customerId', 'dbkey'],
  )

  platform.serve(
    SaveCustomerBankAccount,
    ({ customerId, dbkey, ...bankAccount }) => {
      customer(customerId, tenant(dbkey)).bankAccount = bankAccount
      return { Result: true, Message: '保存成功' }
    },
    ['customerId', 'dbkey', 'AccountName', 'BankName', 'BankAccount'],
  )

  platform.serve(
    GetAccountStatement,
    ({ customerId, dbkey, month }) => {
      const { Id } = customer(customerId, tenant(dbkey))
      const orders = state.orders.filter((one) => one.customer === Id && one.state !== OrderStage.void)
      const all = [
        ...orders.map((order) => ({
          BillNo: order.no,
          Title: '订单',
          CreateTime: moment(order.createdAt),
          Money: totalOf(order),
        })),
        ...state.payments
          .filter(
            ({ kind, state, order }) =>
              kind === 3 && state === ReceiptState.received && orders.some(({ id }) => id === order),
          )
          .map(({ no, at, money }) => ({
            BillNo: no,
            Title: '付款',
            CreateTime: moment(at),
            Money: -money,
          })),
      ]
      const sum = (items: typeof all) =>
        items.reduce((total, { Money }) => total.plus(Money), Big(0)).toNumber()
      const Items = all
        .filter(({ CreateTime }) => CreateTime.startsWith(month))
        .sort((one, other) => other.CreateTime.localeCompare(one.CreateTime))
      const OpeningMoney = sum(all.filter(({ CreateTime }) => CreateTime.slice(0, 7) < month))
      return {
        OpeningMoney,
        OrderMoney: sum(Items.filter(({ Money }) => Money > 0)),
        PaidMoney: -sum(Items.filter(({ Money }) => Money < 0)),
        ClosingMoney: Big(OpeningMoney).plus(sum(Items)).toNumber(),
        Items,
      }
    },
    ['customerId', 'dbkey', 'month'],
  )
}
