import Big from 'big.js'
import type { Account } from '../login/account.ts'
import type { State } from '../state.ts'
import { salesOf, sumOf, type Sale } from './sales.ts'

/** What a salesman earns of an order, in whole fen. */
export const rebateOf = ({ amount }: Sale): number =>
  Big(amount).times(0.03).round(2, Big.roundHalfUp).toNumber()

/** Commissions are paid out a fortnight after an order was completed. */
const settledAfter = 14 * 24 * 3_600_000

/** 0 the order is under way, 1 its commission waits to be paid, 2 it has been. */
export function rebateStep({ order }: Sale): 0 | 1 | 2 {
  if (order.state !== 6) return 0
  return order.createdAt > Date.now() - settledAfter ? 1 : 2
}

export function rebateTotals(sales: readonly Sale[]) {
  const at = (step: number) =>
    sumOf(sales.filter((sale) => rebateStep(sale) === step).map((sale) => ({ amount: rebateOf(sale) })))
  return {
    WaitOrderAmount: at(1).toFixed(2),
    CompleteOrderAmount: at(2).toFixed(2),
    AllOrderAmount: sumOf(sales).toFixed(2),
  }
}

/** The sales that bring an account commissions, or that it may look after. */
export const rebateSales = (state: State, asker: Account): Sale[] =>
  salesOf(state, asker, { staffId: asker.IsOrdinaryStaff ? asker.Id : '' }).filter(
    ({ customer }) => customer.salesman,
  )
