/*
 * Finds how much has been paid on an order beyond the sum due and can move that excess to a
 * deposit of the customer. Open payments count towards it, so moving it also confirms them.
 */
import Big from 'big.js'
import { ReceiptState } from '../../src/platform/payment.ts'
import { customerOf } from '../customers/customer.ts'
import type { Payment } from '../pay/payment.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'
import { paidOf, settlePoints } from './books.ts'
import type { Order } from './order.ts'

/** Payments that nobody has confirmed yet. */
export const openPayments = (state: State, { id }: Order): Payment[] =>
  state.payments.filter((one) => one.order === id && one.kind === 3 && one.state === ReceiptState.open)

/** What was paid beyond `due`, open payments included. */
export function surplusOf(state: State, order: Order, due: number): Big {
  const paid = openPayments(state, order).reduce(
    (sum, { money }) => sum.plus(money),
    Big(paidOf(state, order)),
  )
  const surplus = paid.minus(due)
  return surplus.gt(0) ? surplus : Big(0)
}

/** Confirms the open payments, and moves what they bring beyond `due` into the customer's deposit. */
export function moveToDeposit(state: State, order: Order, due: number, depositId = ''): void {
  // Taken before the loop: the sum depends on which payments are still open, and the loop closes
  // them.
  const money = surplusOf(state, order, due).toNumber()
  for (const payment of openPayments(state, order)) payment.state = ReceiptState.received
  settlePoints(state, order)
  const { deposits } = customerOf(state, order.customer)
  // An id that matches nothing falls back to the default deposit, then to the first one.
  const deposit =
    deposits.find(({ id }) => id === depositId) ?? deposits.find(({ isDefault }) => isDefault) ?? deposits[0]
  if (!money || !deposit) return
  deposit.balance = Big(deposit.balance).plus(money).toNumber()
  const id = freshId()
  // The negative payment offsets the deposit: with 120 paid and 100 due, the balance gains 20 and
  // the order gets a payment of -20.
  state.payments.push({
    id,
    no: `SK${id.slice(-12)}`,
    sentAs: '',
    customer: order.customer,
    order: order.id,
    kind: 3,
    type: 7,
    deposit: deposit.id,
    money: -money,
    at: Date.now(),
    state: 2,
    remark: '多付的货款转存预存款',
  })
}
