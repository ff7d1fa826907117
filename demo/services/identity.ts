/*
 * Turns the ids, database names and tokens in requests into the records held in `state`. The
 * lookups return the stored objects themselves, so a caller that changes one changes the shared
 * state. `customer` takes a manufacturer that has already been resolved, so callers look that up
 * first.
 */
import type { CustomerInfo } from '../../src/platform/records.ts'
import type { Account, Manufacturer } from '../data/accounts.ts'
import { Refusal, type Asked } from '../platform.ts'
import type { State } from '../state.ts'

/** Who a request names. A name that doesn't exist, or belongs to another manufacturer, is refused. */
export function identities(state: State) {
  function manufacturer(id: string): Manufacturer {
    const found = state.manufacturers.find((one) => one.Id === id)
    if (!found) throw new Refusal(`没有厂家 ${id}`)
    return found
  }

  function tenant(dbkey: string): Manufacturer {
    const found = state.manufacturers.find((one) => one.DBName === dbkey)
    if (!found) throw new Refusal(`没有数据库 ${dbkey}`)
    return found
  }

  function customer(id: string, { Id }: Manufacturer): CustomerInfo {
    // Customers are reached through accounts: one without an account under this manufacturer is
    // refused.
    const found = state.accounts.find((one) => one.customer?.Id === id && one.ManufacturersId === Id)
    if (!found?.customer) throw new Refusal(`没有客户 ${id}`)
    return found.customer
  }

  function account({ token }: Asked): Account {
    const found = state.tokens.get(token)
    if (!found) throw new Refusal('登录已失效，请重新登录')
    return found
  }

  return { manufacturer, tenant, customer, account }
}
