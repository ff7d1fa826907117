import type { Customer } from '../customers/customer.ts'
import type { Account } from '../login/account.ts'
import type { State } from '../state.ts'
import { buyersOf } from './sales.ts'

/** A salesman was at a customer's. */
export interface MadeVisit {
  customer: Customer
  staff: string
  /** "2026-01-31" */
  day: string
  /** And checked in there. */
  isClock: boolean
  /** How far it brought the customer. */
  visitState: string
}

/** The visits to the customers whom an account serves. */
export function visitsOf(state: State, asker: Account): MadeVisit[] {
  const customers = new Map(buyersOf(state, asker).map((one) => [one.Id, one]))
  return state.salesVisits.flatMap(({ customer: id, staff, made, isClock, visitState }) => {
    const customer = customers.get(id)
    if (!customer || !made || (asker.IsOrdinaryStaff && staff !== asker.Id)) return []
    return [{ customer, staff, day: made.slice(0, 10), isClock, visitState }]
  })
}

export const checkInsOf = (state: State, asker: Account): MadeVisit[] =>
  visitsOf(state, asker).filter(({ isClock }) => isClock)
