import { OrderStage } from '../../src/platform/order.ts'
import type { Customer } from '../customers/customer.ts'
import { paidOf, totalOf } from '../orders/books.ts'
import { orderStates, paymentState, type Order } from '../orders/order.ts'
import type { State } from '../state.ts'
import { cents, type Commission } from './sampleCommissions.ts'

/** Assigns a customer to the distributor whose link brought them, named by account. The first one stays. */
export function lockCustomer(state: State, customer: Customer, account: string): void {
  const sender = state.accounts.find(({ Id }) => Id === account)?.customer
  if (sender?.DicCustomerUser !== 2 || sender === customer || sender.CompanyId !== customer.CompanyId) return
  customer.broughtBy ??= { id: sender.Id, at: Date.now() }
}

/** The account of a distributor, whom links name by an id of their own. */
export const accountOfMember = (disMemberId: string): string => disMemberId.replace(/^9/, '')

/** The newest first. */
export const lockedCustomers = (state: State, { Id }: Customer): Customer[] =>
  [...state.customers.values()].filter(({ broughtBy }) => broughtBy?.id === Id).reverse()

/** What a distributor gets for the orders of whom they have brought, the newest first. */
export function commissionsFor(
  state: State,
  seller: Customer,
  brought = lockedCustomers(state, seller),
): Commission[] {
  const customers = new Map(brought.map((one) => [one.Id, one]))
  return state.orders
    .filter(({ customer, createdAt, state }) => {
      const since = customers.get(customer)?.broughtBy?.at
      return since !== undefined && createdAt >= since && state !== OrderStage.void
    })
    .map((order) => commissionOf(state, order, customers.get(order.customer)!, seller))
    .reverse()
}

function commissionOf(state: State, order: Order, customer: Customer, seller: Customer): Commission {
  const total = totalOf(order)
  return {
    id: order.id,
    no: order.no,
    at: order.createdAt,
    customer: customer.CustomerName,
    lines: order.lines,
    total,
    orderState: orderStates[order.state],
    payBy: order.payBy,
    paid: paidOf(state, order),
    payState: paymentState(state, order)[0],
    earned: cents(total * 0.05),
    // Paid out a week after the goods have come.
    state: 2,
    source: 5,
    seller: seller.LinkmanName,
  }
}
