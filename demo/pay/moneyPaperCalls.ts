/*
 * Serves a customer's bank account and a monthly statement built afresh from orders and payments
 * on each call. In the statement, orders count as positive and payments as negative, so a running
 * sum is what the customer still owes. Everything before the month goes into the opening sum, and
 * the month's own entries lead from there to the closing one.
 */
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
      // Replaces the stored account as a whole; the two ids are split off first and aren't kept
      // with it.
      customer(customerId, tenant(dbkey)).bankAccount = bankAccount
      return { Result: true, Message: '保存成功' }
    },
    ['customerId', 'dbkey', 'AccountName', 'BankName', 'BankAccount'],
  )

  platform.serve(
    GetAccountStatement,
    ({ customerId, dbkey, month }) => {
      const { Id } = customer(customerId, tenant(dbkey))
      // Void orders drop out here, and their payments with them, since payments below must belong
      // to one of these orders.
      const orders = state.orders.filter((one) => one.customer === Id && one.state !== OrderStage.void)
      const ordered = orders.map((order) => ({
        BillNo: order.no,
        Title: '订单',
        CreateTime: moment(order.createdAt),
        Money: totalOf(order),
      }))
      const paid = state.payments
        .filter(
          ({ kind, state, order }) =>
            kind === 3 && state === ReceiptState.received && orders.some(({ id }) => id === order),
        )
        .map(({ no, at, money }) => ({
          BillNo: no,
          Title: money < 0 ? '货款转存预存款' : '付款',
          CreateTime: moment(at),
          Money: -money,
        }))
      // With an order of 1000 and a payment of 400 the sum is 1000 - 400 = 600.
      const sum = (items: typeof paid) =>
        items.reduce((total, { Money }) => total.plus(Money), Big(0)).toNumber()
      const ofMonth = (items: typeof paid) => items.filter(({ CreateTime }) => CreateTime.startsWith(month))
      // Compares year and month as text, which works because both are written with the year first.
      // An empty month puts every entry into the month and leaves the opening at 0.
      const before = [...ordered, ...paid].filter(({ CreateTime }) => CreateTime.slice(0, 7) < month)
      const Items = ofMonth([...ordered, ...paid])
      return {
        OpeningMoney: sum(before),
        OrderMoney: sum(ofMonth(ordered)),
        PaidMoney: -sum(ofMonth(paid)),
        ClosingMoney: sum([...before, ...Items]),
        Items: Items.sort((one, other) => other.CreateTime.localeCompare(one.CreateTime)),
      }
    },
    ['customerId', 'dbkey', 'month'],
  )
}
