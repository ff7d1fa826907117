/*
 * Serves what staff do to customers in bulk: handing them to a dealer, making them formal and
 * deleting them, plus the lists used for choosing labels, member cards and dealers. The bulk calls
 * share one helper that takes a comma-separated list of ids, applies a change to one customer
 * after another and collects a result for each. A change signals that it can't be done by throwing
 * a Refusal, so one refused customer doesn't stop the others.
 */
import {
  AssignmentCustomer,
  CheckAssignmentAgency,
  DeleteCustomers,
  GetAgencyList,
  GetCustomerLableList,
  SetCustomersFormal,
  type AssignmentResult,
} from '../../src/platform/customer.ts'
import { GetMemberCardList } from '../../src/platform/MemberCard.ts'
import type { Account } from '../login/account.ts'
import { cards } from '../members/cards.ts'
import { Refusal, type Asked, type Platform } from '../platform.ts'
import { onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'
import { cardOf, customerLabels } from './crm.ts'
import { newCustomer, type Customer } from './customer.ts'

/** How many more formal customers a dealer can take, where that is limited. */
const roomOf = new Map([
  ['C3004', 2],
  ['C3005', 0],
])

/** What staff do to several customers at once, and what their lists can be narrowed by. */
export function serveCustomerActions(platform: Platform, state: State): void {
  const { tenant, account, customer } = rights(state)

  platform.serve(GetCustomerLableList, () => ({ Result: true, BizData: customerLabels }))

  platform.serve(
    GetMemberCardList,
    ({ dbkey }) => {
      const { Id } = tenant(dbkey)
      const own = cards.filter(({ manufacturer }) => manufacturer === Id)
      return { Result: true, ReturnObj: own.map((card) => ({ IdStr: card.CardIdStr, Name: card.CardName })) }
    },
    ['manufacturersId', 'dbkey'],
  )

  // Keeps only dealer accounts of the asker's manufacturer that have a customer, and gives those
  // customers. The empty array drops an account and the one-element array keeps it.
  const dealersOf = (asker: Account) =>
    state.accounts.flatMap(({ Type, ManufacturersId, customer }) =>
      Type === 4 && ManufacturersId === asker.ManufacturersId && customer ? [customer] : [],
    )

  platform.serve(GetAgencyList, ({ Search = '', PageIndex, PageCount }, asked) => {
    // Name or phone has to contain the text. An empty search is contained in both, so it finds
    // every dealer.
    const found = dealersOf(account(asked)).filter(({ CustomerName, LinkmanPhone }) =>
      [CustomerName, LinkmanPhone].some((text) => text.includes(Search.trim())),
    )
    const BizData = onePage(found, PageIndex, PageCount, 16)
    return { Result: true, BizData: BizData.map(({ Id, CustomerName }) => ({ Id, CustomerName })) }
  })

  // Dealers without an entry in roomOf count as having room for 200; C3005 has none left.
  platform.serve(
    CheckAssignmentAgency,
    ({ agencyId }) => ({ Result: true, BizData: roomOf.get(agencyId) ?? 200 }),
    ['agencyId'],
  )

  /** Applies a change to each customer. The result says which ones were refused, by name. */
  function each(ids: string, asked: Asked, change: (one: Customer) => void) {
    const asker = account(asked)
    const BizData = ids.split(',').map((id): AssignmentResult => {
      // This lookup is outside the try: an error from it ends the whole call, while changes
      // already made to earlier customers stay.
      const one = customer(id, asker)
      try {
        change(one)
        return { Result: true }
      } catch (error) {
        // Only a Refusal becomes a line in the result. Any other error is a fault in the program
        // and must not pass as a refused customer.
        if (!(error instanceof Refusal)) throw error
        return { Result: false, Message: `${one.CustomerName}：${error.message}` }
      }
    })
    return { Result: true, BizData }
  }
  // Counts void orders too, as it looks at no state.
  const hasOrders = ({ Id }: Customer) => state.orders.some((order) => order.customer === Id)

  platform.serve(
    AssignmentCustomer,
    ({ CusIds, agencyId }, asked) => {
      // Checked once before the loop, so a wrong dealer refuses the whole call and changes nobody.
      if (!dealersOf(account(asked)).some(({ Id }) => Id === agencyId)) throw new Refusal('接收店铺不存在')
      return each(CusIds, asked, (one) => {
        if (one.dealer) throw new Refusal('客户已属于其他店铺')
        if (cardOf(state, one.Id).isBanned) throw new Refusal('客户已禁用')
        // Without orders the customer itself moves. It loses its salesman, because a dealer's
        // customers are found by their dealer. "void" drops what Object.assign returns.
        if (!hasOrders(one)) return void Object.assign(one, { dealer: agencyId, salesman: '' })
        // Its orders stay where they are: the dealer gets a new customer with the same data.
        const { CompanyId, CustomerName, LinkmanName, LinkmanPhone } = one
        const copy = newCustomer(`C${freshId()}`, CustomerName, LinkmanName, LinkmanPhone, {
          CompanyId,
          dealer: agencyId,
        })
        state.customers.set(copy.Id, copy)
        // The new card keeps level, area and marks but counts as created now. The copy is shallow,
        // so both cards hold the same labels array.
        state.cards.set(copy.Id, { ...cardOf(state, one.Id), created: Date.now() })
      })
    },
    ['CusIds', 'agencyId'],
  )

  platform.serve(
    SetCustomersFormal,
    ({ CusIds }, asked) =>
      each(CusIds, asked, (one) => {
        const card = cardOf(state, one.Id)
        if (card.accountType !== 3) throw new Refusal('已是正式客户')
        card.accountType = 1
      }),
    ['CusIds'],
  )

  platform.serve(
    DeleteCustomers,
    ({ CusIds }, asked) =>
      each(CusIds, asked, (one) => {
        // Orders refer to their customer by id and would point to nobody once it is gone.
        if (hasOrders(one)) throw new Refusal('已有订单，不能删除')
        state.customers.delete(one.Id)
        state.cards.delete(one.Id)
      }),
    ['CusIds'],
  )
}
