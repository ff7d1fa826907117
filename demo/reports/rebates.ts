import { OrderStage } from '../../src/platform/order.ts'
import { cardOf } from '../customers/crm.ts'
import Big from 'big.js'
import type { RebateParty } from '../../src/platform/Rebate.ts'
import type { Account } from '../login/account.ts'
import type { State } from '../state.ts'
import { salesOf, sumOf, type Sale } from './sales.ts'

/** A sale and the commission for it, in whole fen. */
export interface RebateSale extends Sale {
  /** 1 a part of the sum, 2 fixed for each of the goods. */
  type: 1 | 2
  rebate: number
}

export const rebateTypes = { 1: '按比例佣金结算', 2: '按商品固定佣金结算' }

/** Commissions are paid out a fortnight after an order was completed. */
const settledAfter = 14 * 24 * 3_600_000

/** 0 the order is under way, 1 its commission waits to be paid, 2 it has been. */
export function rebateStep({ order }: Sale): 0 | 1 | 2 {
  if (order.state !== OrderStage.completed) return 0
  return order.createdAt > Date.now() - settledAfter ? 1 : 2
}

export const atStep = (sales: readonly RebateSale[], step: number): RebateSale[] =>
  sales.filter((sale) => rebateStep(sale) === step)

export function rebateTotals(sales: readonly RebateSale[]) {
  const at = (step: number) => sumOf(atStep(sales, step).map(({ rebate }) => ({ amount: rebate })))
  return {
    WaitOrderAmount: at(1).toFixed(2),
    CompleteOrderAmount: at(2).toFixed(2),
    AllOrderAmount: sumOf(sales).toFixed(2),
  }
}

/** The sales that bring an account commissions, or that it may look after. */
export const rebateSales = (state: State, asker: Account, beginTime = '', endTime = ''): RebateSale[] =>
  salesOf(state, asker, { staffId: asker.IsOrdinaryStaff ? asker.Id : '', beginTime, endTime }).map(
    (sale) => {
      const isFixed = cardOf(state, sale.customer.Id).level === '7301'
      const pieces = sale.order.lines.reduce((sum, { baseCount }) => sum + baseCount, 0)
      const rebate = isFixed ? Big(pieces).times(1.5) : Big(sale.amount).times(0.03)
      return { ...sale, type: isFixed ? 2 : 1, rebate: rebate.round(2, Big.roundHalfUp).toNumber() }
    },
  )

/** Whose commission it is, in each of the three views. Who delivers may sell as well, and is then two parties. */
export const partyOf = ({ customer, order }: Sale, type: RebateParty): string =>
  [customer.Id, customer.salesman, order.desk?.deliverer ? `D${order.desk.deliverer}` : ''][type] ?? ''
