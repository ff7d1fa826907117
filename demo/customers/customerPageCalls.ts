/*
 * Answers the calls behind one customer's page: listing its orders with totals, banning it,
 * switching its multi-level setting, changing its password, and reviewing the data it submitted.
 * Handlers that concern a customer first resolve who is asking and fetch the customer through the
 * lookups of rights, then read or change the shared state directly. The ban, multi-level and
 * password calls share one helper that yields the card and the login to be changed. Refusals are
 * thrown before the requested value is written. Even the order list can change state, since it
 * gives late orders the chance to become void before reading them.
 */
import Big from 'big.js'
import { OrderStage } from '../../src/platform/order.ts'
import { SetCustomerBan, SetCustomerMultiLevel, UpdateCustomerPwd } from '../../src/platform/customer.ts'
import { AuditCustomerAuditInfo, GetCustomerAuditReasonList } from '../../src/platform/customerDetail.ts'
import {
  GetCustomerOrders,
  type CustomerOrderQuery,
  type CustomerOrderRow,
} from '../../src/platform/visits.ts'
import type { Account } from '../login/account.ts'
import { dueOf, isPassedOn, paidOf, totalOf, voidWhenLate } from '../orders/books.ts'
import { orderSummary, type Order } from '../orders/order.ts'
import { isOfType } from '../orders/staffOrder.ts'
import { Refusal, type Asked, type Platform, type Sent } from '../platform.ts'
import { moment, need, onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { auditOf, auditReasons } from './audit.ts'
import { cardOf } from './crm.ts'

/** What staff see and do on the page of one customer. */
export function serveCustomerPage(platform: Platform, state: State): void {
  const { account, customer, manufacturer, user } = rights(state)

  /** Refuses accounts that aren't allowed to use this control of the client. */
  function may(asker: Account, control: string): Account {
    // An account without an entry in restrictions may use every control; only a listed control is
    // refused. The account is returned so the check can wrap a lookup inline.
    if (state.restrictions.get(asker.Id)?.includes(control)) throw new Refusal('没有该操作权限')
    return asker
  }

  // An empty choice, '0' and the word for "all" each switch a filter off.
  const isAll = (choice: string) => ['', '0', '全部'].includes(choice)

  function matches(order: Order, query: Sent<CustomerOrderQuery>): boolean {
    // The first ten characters are the day, so the bounds compare as text and both end days are
    // included.
    const day = moment(order.createdAt).slice(0, 10)
    const payment = orderSummary(state, order).PaymentStateStr
    // A specific payment choice also drops void orders, whatever payment state their summary
    // shows; they appear only while that filter is off.
    return (
      order.no.includes(query.OrderNo.trim()) &&
      (!query.StartDate || day >= query.StartDate) &&
      (!query.EndDate || day <= query.EndDate) &&
      (isAll(query.Payment) || (payment === query.Payment && order.state !== OrderStage.void)) &&
      (isAll(query.OrderType) || isOfType(order, query.OrderType)) &&
      (isAll(query.OrderState) || order.state === Number(query.OrderState))
    )
  }

  // ChangeOrderQty is filled as a marker, 1 for an order that was passed on and 0 otherwise, not
  // as a count.
  function row(order: Order): CustomerOrderRow {
    const summary = orderSummary(state, order)
    return {
      IdStr: order.id,
      OrderNo: order.no,
      IsSpecial: summary.IsSpecial,
      IsCustomSpec: isOfType(order, '定制'),
      DistributionCommissionGrantId: String(summary.DistributionCommissionGrantId ?? ''),
      IsChangeOrder: order.isChanged,
      ChangeOrderQty: isPassedOn(state, order) ? 1 : 0,
      WType: summary.WType,
      OrderStateName: summary.OrderStateStr,
      NewSumPrice: totalOf(order),
      PaymentStateName: summary.PaymentStateStr,
      CreateTimeStr: moment(order.createdAt),
    }
  }

  platform.serve(
    GetCustomerOrders,
    (query, asked) => {
      const { Id } = customer(query.CustomerId, account(asked))
      const own = state.orders.filter((order) => order.customer === Id)
      // This must come before the filtering, because matches and the totals below both read the
      // order's state.
      for (const order of own) voidWhenLate(state, order)
      const found = own
        .filter((order) => matches(order, query))
        .sort((one, other) => other.createdAt - one.createdAt)
      // Void orders stay in the list but add nothing to the three sums. The sums cover every
      // match, not just the requested page.
      const valid = found.filter((order) => order.state !== OrderStage.void)
      // Big keeps decimal fractions exact while adding: 0.1 and 0.2 give 0.3, which plain numbers
      // would miss.
      const sum = (worth: (order: Order) => number) =>
        valid.reduce((total, order) => total.plus(worth(order)), Big(0)).toNumber()
      return {
        Result: true,
        BizData: {
          SumOrderPrice: sum(totalOf),
          PaymentAmount: sum((order) => paidOf(state, order)),
          WaitPaymentAmount: sum((order) => dueOf(state, order)),
          OrderList: onePage(found, query.PageIndex, query.PageSize).map(row),
        },
      }
    },
    ['CustomerId', 'Payment', 'OrderType', 'OrderState', 'PageIndex', 'PageSize'],
  )

  /** The customer with its card and its login, for whoever may change them. */
  function own(id: string, asked: Asked) {
    const one = customer(id, account(asked))
    const card = cardOf(state, one.Id)
    // Storing the card makes a later change to its fields last, even if cardOf returned one that
    // wasn't in the map yet.
    state.cards.set(one.Id, card)
    // The login is matched by object identity, and is undefined for a customer nobody can log in
    // as.
    return { card, login: state.accounts.find((login) => login.customer === one) }
  }

  platform.serve(
    SetCustomerBan,
    ({ CustomerId, IsBan }, asked) => {
      // The flag arrives as text, so 'true' bans and any other value lifts the ban.
      own(CustomerId, asked).card.isBanned = IsBan === 'true'
      return { Result: true }
    },
    ['CustomerId', 'IsBan'],
  )

  platform.serve(
    SetCustomerMultiLevel,
    ({ CustomerId, IsMultiLevel }, asked) => {
      const { card, login } = own(CustomerId, asked)
      if (card.isBanned) throw new Refusal('客户已禁用')
      if (!login) throw new Refusal('客户没有登录账号')
      login.IsMultiLevel = IsMultiLevel === 'true'
      return { Result: true }
    },
    ['CustomerId', 'IsMultiLevel'],
  )

  platform.serve(
    UpdateCustomerPwd,
    ({ CustomerId, Password }, asked) => {
      // The asker's right to this control is checked before the customer is even looked up.
      may(account(asked), 'editPassword')
      const { login } = own(CustomerId, asked)
      if (!login) throw new Refusal('客户没有登录账号')
      if (Password.length < 6 || Password.length > 20) throw new Refusal('长度必须是6-20位字符')
      login.password = Password
      return { Result: true }
    },
    ['CustomerId', 'Password'],
  )

  platform.serve(
    GetCustomerAuditReasonList,
    ({ mId, shopTypeId }) => {
      manufacturer(mId)
      // A reason without a shop type fits every shop; the others need the exact type.
      return {
        Result: true,
        ReturnObj: auditReasons
          .filter(({ shopType }) => !shopType || shopType === shopTypeId)
          .map(({ IdStr, Name }) => ({ IdStr, Name })),
      }
    },
    ['mId', 'affidataId', 'shopTypeId'],
  )

  platform.serve(
    AuditCustomerAuditInfo,
    ({ paramJson }) => {
      need(paramJson, ['customerId', 'flag', 'auditReasonIds', 'otherReason'])
      const { customerId, manufacturersId, sysUserId = '', flag, auditReasonIds, otherReason } = paramJson
      const asker = may(user(sysUserId, manufacturer(manufacturersId)), 'IsInformasiAudit')
      const { Id } = customer(customerId, asker)
      const audit = auditOf(state.audits, Id)
      // Only state 2 can be decided. The decision moves it to 0 or 9, so a repeated call is
      // refused.
      if (audit.state !== 2) throw new Refusal('资料不在待审核状态')
      // Splitting first makes whole ids match: '12' doesn't select reason '1', as a search in the
      // raw text would.
      const ids = auditReasonIds.split(',')
      const reasons = auditReasons.filter(({ IdStr }) => ids.includes(IdStr)).map(({ Name }) => Name)
      const isPassed = Number(flag) === 1
      // Passing clears the reasons. Refusing stores the names of the chosen ones followed by the
      // free text, and the filter drops that text when it's empty.
      state.audits.set(Id, {
        ...audit,
        state: isPassed ? 0 : 9,
        reasons: isPassed ? [] : [...reasons, otherReason].filter(Boolean),
      })
      return { Result: true }
    },
    ['paramJson'],
  )
}
