import type { Customer } from '../customers/customer.ts'
import type { Account } from '../login/account.ts'
import type { State } from '../state.ts'
import { buyersOf, cardOf } from './sales.ts'

/** A salesman was at a customer's, and checked in there. */
export interface Visit {
  customer: Customer
  staff: string
  /** "2026-01-31" */
  day: string
}

/** The visits that an account may see, as its customers' records tell of them. */
export const visitsOf = (state: State, asker: Account): Visit[] =>
  buyersOf(state, asker).flatMap((customer) => {
    const day = cardOf(state, customer).lastVisit
    return day && customer.salesman ? [{ customer, staff: customer.salesman, day }] : []
  })
