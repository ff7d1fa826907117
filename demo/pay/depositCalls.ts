/*
 * Answers what a customer may see and set of their deposits: the balances, the default category,
 * the ledger and the threshold for topping up. Most handlers find the customer through the account
 * that asks, while the last two take a customer id and look it up under a manufacturer. The ledger
 * is not kept separately but drawn from the shared list of payments.
 */
import { CheckDepositRecharge, GetBankAccountDataList, ReceiptState } from '../../src/platform/payment.ts'
import * as Customer from '../../src/platform/customer.ts'
import { depositSum, type Deposit } from '../customers/customer.ts'
import { Refusal, type Asked, type Platform } from '../platform.ts'
import { moment, onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { paymentRecord, type Payment } from './payment.ts'
import { receivingAccounts } from './receivingAccounts.ts'
import { firstThreshold } from './topUps.ts'

/** The kinds of payments in the ledger's tabs. */
const ledgerTabs: readonly Payment['kind'][][] = [[1, 2, 3, 4, 5, 6, 11], [1], [5], [3], [6], [2], [4, 11]]

/** What customers see and settle of their deposit. */
export function serveDeposits(platform: Platform, state: State): void {
  const { manufacturer, tenant, customer, account } = rights(state)
  // Refuses an account without a customer, so the handlers that use it need no test of their own.
  const owner = (asked: Asked) => {
    const own = account(asked).customer
    if (!own) throw new Refusal('没有预存款')
    return own
  }
  const balance = ({ id, name, balance, isDefault }: Deposit): Customer.DepositCategoryBalance => ({
    DepositCategoryIdStr: id,
    DepositCategoryName: name,
    SurplusAmount: balance,
    IsDefault: isDefault,
  })

  platform.serve(Customer.Getdeposit, (_, asked) => {
    // Unlike owner, this does not refuse an account without a customer: it has no deposits, and
    // AllowRecharge is then false.
    const deposits = account(asked).customer?.deposits ?? []
    return {
      Result: true,
      BizData: { Deposit: depositSum(deposits), AllowRecharge: deposits.some(({ isClosed }) => !isClosed) },
    }
  })

  platform.serve(Customer.GetDepositCustomerDetailByPageFlag, (_, asked) => ({
    Result: true,
    BizData: owner(asked)
      .deposits.filter(({ isClosed }) => !isClosed)
      .map(balance),
  }))

  platform.serve(Customer.GetCustomerDepositList, ({ BalanceState, ChargeState }, asked) => {
    // '0' accepts everything, '1' wants the condition met, and another code wants it unmet.
    // BalanceState '1' thus keeps balances above zero, and '2' those at zero or below.
    const fits = (code: string, isOne: boolean) => code === '0' || (code === '1') === isOne
    const found = owner(asked).deposits.filter(
      ({ balance, isClosed }) => fits(BalanceState, balance > 0) && fits(ChargeState, !isClosed),
    )
    return { Result: true, BizData: found.map(balance) }
  })

  platform.serve(
    Customer.SetCustomerDefaultDepositCategory,
    ({ DepositCategoryId }, asked) => {
      const { deposits } = owner(asked)
      const isKnown = deposits.some(({ id }) => id === DepositCategoryId)
      // Tested before the loop, which would otherwise take the default from every deposit when the
      // id is unknown.
      if (!isKnown) return JSON.stringify({ Result: false, Message: '预存款类目不存在' })
      for (const deposit of deposits) deposit.isDefault = deposit.id === DepositCategoryId
      return JSON.stringify({ Result: true })
    },
    ['DepositCategoryId'],
  )

  // Orders that were paid otherwise never touch the deposit.
  platform.serve(
    Customer.GetDepositRecordList,
    ({ TabIndex, PageIndex, PageCount, StartTime, EndTime }, asked) => {
      const own = owner(asked)
      // Payments of type 7 are turned into kind 6 before the filter, so they appear under that
      // tab; the copy leaves the stored payment alone, and -30 shows as 30. EndTime is compared
      // over its own length, so a bare date includes that whole day. An unknown tab matches
      // nothing.
      const rows = state.payments
        // What was paid too much for an order comes back.
        .map((one): Payment => (one.type === 7 ? { ...one, kind: 6, money: -one.money } : one))
        .filter(
          (one) =>
            one.customer === own.Id &&
            ledgerTabs[Number(TabIndex)]?.includes(one.kind) &&
            (one.kind !== 3 || one.type === 2) &&
            (!StartTime || moment(one.at) >= StartTime) &&
            (!EndTime || moment(one.at).slice(0, EndTime.length) <= EndTime),
        )
        .sort((one, other) => other.at - one.at)
        .map((payment) => {
          const { IdStr: _, YeahMonth: __, ...record } = paymentRecord(state, payment)
          return {
            ...record,
            ProceedsInfoStr: '',
            ProceeState: payment.state === ReceiptState.received ? '已确认' : record.ProceeState,
          }
        })
      return { Result: true, BizData: onePage(rows, PageIndex, PageCount) }
    },
    ['TabIndex', 'PageIndex', 'PageCount'],
  )

  platform.serve(
    GetBankAccountDataList,
    ({ customerId, dbkey }) => receivingAccounts(state, customer(customerId, tenant(dbkey))),
    ['customerId', 'dbkey'],
  )

  platform.serve(
    CheckDepositRecharge,
    ({ manufacturersId, customerId, depositCategoryId }) => {
      const { Id } = customer(customerId, manufacturer(manufacturersId))
      // A payment of kind 1 counts as an earlier one if its state is not beyond "received". With a
      // deposit category given, only payments into that category count, so each category can have
      // its own first time.
      const isFirst = !state.payments.some(
        (one) =>
          one.customer === Id &&
          one.kind === 1 &&
          one.state <= ReceiptState.received &&
          (!depositCategoryId || one.deposit === depositCategoryId),
      )
      return { Result: true, ReturnObj: { firstThreshold: isFirst ? firstThreshold : 0 } }
    },
    ['manufacturersId', 'customerId', 'money'],
  )
}
