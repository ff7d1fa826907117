import Big from 'big.js'
import { GetBankAccountSuDataList, ReceiptState } from '../../src/platform/payment.ts'
import { OrderStage } from '../../src/platform/order.ts'
import * as Money from '../../src/platform/staffMoney.ts'
import { cardOf, levelName } from '../customers/crm.ts'
import { depositSum, type Customer } from '../customers/customer.ts'
import { surplusOf } from '../orders/surplus.ts'
import { totalOf } from '../orders/books.ts'
import type { Order } from '../orders/order.ts'
import { receiptData } from '../orders/staffOrder.ts'
import { Refusal, type Asked, type Platform, type Sent } from '../platform.ts'
import { moment, onePage } from '../reading.ts'
import { rights, serves } from '../rights.ts'
import { isInArea } from '../staff/organisation.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'
import type { Payment } from './payment.ts'
import { receivingAccounts } from './receivingAccounts.ts'

/** What may be entered by hand, with the kind under which the customer finds it. */
const topUps: Partial<Record<number, Payment['kind']>> = { 1: 1, 5: 5, 6: 6, 4: 2 }
const cuts: Partial<Record<number, Payment['kind']>> = { 4: 4, 11: 11 }

/** The customers' money as those see and change it who sell. The customers see the same books. */
export function serveStaffMoney(platform: Platform, state: State): void {
  const { tenant, customer, account } = rights(state)
  const seller = (asked: Asked) => {
    const asker = account(asked)
    if (asker.Type === 2 && !asker.IsMultiLevel) throw new Refusal('没有该操作权限')
    return asker
  }
  const served = (asked: Asked): Customer[] => {
    const asker = seller(asked)
    return [...state.customers.values()].filter(
      (one) => !one.isGuest && one !== asker.customer && serves(asker, one),
    )
  }
  function oneServed(id: string, asked: Asked): Customer {
    const found = customer(id, seller(asked))
    if (found === account(asked).customer) throw new Refusal(`没有客户 ${id}`)
    return found
  }

  platform.serve(
    Money.GetSuDepositCustomerDetail,
    ({ customerId }, asked) => {
      const { CustomerName, deposits } = oneServed(customerId, asked)
      const DepositCustomerDetail = deposits.map(({ id, name, balance, isDefault, isClosed = false }) => ({
        DepositCategoryIdStr: id,
        DepositCategoryName: name,
        SurplusAmount: balance,
        IsDefault: isDefault,
        IsBanCharge: isClosed,
      }))
      return {
        Result: true,
        BizData: { CustomerName, Deposit: depositSum(deposits), DepositCustomerDetail },
      }
    },
    ['customerId'],
  )

  platform.serve(
    Money.GetSuDepositCustomerList,
    ({ StaffId, CustomerId, LevelId, AreaId, PageIndex, PageCount }, asked) => {
      const rows = served(asked)
        .map((one) => ({ one, card: cardOf(state, one.Id) }))
        .filter(
          ({ one, card }) =>
            (!StaffId || one.salesman === StaffId) &&
            (!CustomerId || one.Id === CustomerId) &&
            (!LevelId || card.level === LevelId) &&
            (!AreaId || isInArea(state.areas, card.area ?? '', AreaId)),
        )
        .map(({ one, card }) => ({
          Id: one.Id,
          CustomerName: one.CustomerName,
          CustomerLevel: levelName(state, card),
          Deposit: depositSum(one.deposits),
        }))
      return { Result: true, TotalCount: rows.length, BizData: onePage(rows, PageIndex, PageCount) }
    },
    ['PageIndex', 'PageCount'],
  )

  type Filter = Sent<Money.SuPaymentFilter>
  function payments(sent: Filter, asked: Asked): Payment[] {
    const own = new Map(served(asked).map((one) => [one.Id, one]))
    return state.payments
      .filter((payment) => {
        const owner = own.get(payment.customer)
        const order = state.orders.find(({ id }) => id === payment.order)
        const day = moment(payment.at).slice(0, 10)
        return (
          owner !== undefined &&
          (!sent.StaffId || owner.salesman === sent.StaffId) &&
          (!sent.CustomerId || owner.Id === sent.CustomerId) &&
          (!sent.DealerId || owner.dealer === sent.DealerId) &&
          payment.no.includes(sent.PaymentNo) &&
          (!sent.OrderNo || order?.no.includes(sent.OrderNo) === true) &&
          (!Number(sent.PaymentType) || payment.type === Number(sent.PaymentType)) &&
          (!sent.StartTime || day >= sent.StartTime) &&
          (!sent.EndTime || day <= sent.EndTime)
        )
      })
      .sort((one, other) => other.at - one.at)
  }
  /** A void order costs nothing: what was paid of it is too much. */
  const costOf = (order: Order) => (order.state === OrderStage.void ? 0 : totalOf(order))
  const row = (payment: Payment) => ({
    ...receiptData(state, payment),
    CustomerName: state.customers.get(payment.customer)?.CustomerName ?? '',
  })

  platform.serve(
    Money.GetSuProceedsList,
    (sent, asked) => {
      const found = payments(sent, asked).filter(
        ({ kind, state }) => kind <= 3 && (!Number(sent.State) || state === Number(sent.State)),
      )
      const rows = onePage(found, sent.PageIndex, sent.PageCount).map((payment) => {
        const order = state.orders.find(({ id }) => id === payment.order)
        const isOver = order !== undefined && surplusOf(state, order, costOf(order)).gt(0)
        return { ...row(payment), IsOrderPriceOverSave: isOver }
      })
      return { Result: true, TotalCount: found.length, BizData: rows }
    },
    ['State', 'PageIndex', 'PageCount'],
  )

  platform.serve(
    Money.GetSuPaymentList,
    (sent, asked) => {
      const found = payments(sent, asked).filter(
        ({ kind, state }) =>
          state <= ReceiptState.received && (!Number(sent.Summary) || kind === Number(sent.Summary)),
      )
      const rows = onePage(found, sent.PageIndex, sent.PageCount).map(row)
      return { Result: true, TotalCount: found.length, BizData: rows }
    },
    ['Summary', 'PageIndex', 'PageCount'],
  )

  platform.serve(
    GetBankAccountSuDataList,
    ({ dbkey, ManufacturersId }) => {
      // A dealer is named by its account.
      const dealer = state.accounts.find(({ Id }) => Id === ManufacturersId)?.customer?.Id ?? ''
      return receivingAccounts(state, { CompanyId: tenant(dbkey).Id, dealer })
    },
    ['dbkey', 'ManufacturersId'],
  )

  function enter(sent: Sent<Money.DepositEntry>, asked: Asked, isTopUp: boolean) {
    const owner = oneServed(sent.CustomerId, asked)
    const known = state.payments.find(({ id }) => id === sent.Id)
    if (known?.customer === owner.Id) return entered(known)
    const kind = (isTopUp ? topUps : cuts)[Number(sent.Summary)]
    if (!sent.Id || known || !kind) throw new Refusal('提交的信息不完整')
    if (!/^\d+(\.\d{1,2})?$/.test(sent.Money) || !(Number(sent.Money) > 0)) throw new Refusal('金额不正确')
    const deposit = owner.deposits.find(({ id, isDefault }) =>
      sent.DepositCategoryId ? id === sent.DepositCategoryId : isDefault,
    )
    if (!deposit) throw new Refusal('预存款类目不存在')
    if (isTopUp && deposit.isClosed) throw new Refusal('该预存款类目不允许充值')
    const balance = isTopUp ? Big(deposit.balance).plus(sent.Money) : Big(deposit.balance).minus(sent.Money)
    if (balance.lt(0)) throw new Refusal('预存款余额不足')
    deposit.balance = balance.toNumber()
    const made: Payment = {
      id: sent.Id,
      no: `${isTopUp ? 'CZ' : 'KK'}${freshId().slice(-12)}`,
      sentAs: sent.Id,
      customer: owner.Id,
      order: '',
      kind,
      type: kind === 1 ? 1 : 2,
      deposit: deposit.id,
      money: Number(sent.Money),
      at: Date.now(),
      state: 2,
      remark: sent.Remark,
      account: sent.BankAccountId,
      paidOn: sent.PayDate,
    }
    state.payments.push(made)
    return entered(made)
  }
  const entered = ({ no: PaymentNo, money: Amount }: Payment) => ({
    Result: true,
    BizData: { PaymentNo, Amount },
  })
  const needed = ['Id', 'CustomerId', 'Money', 'PayDate', 'Summary'] as const
  platform.serve(Money.AddDepositTopup, (sent, asked) => enter(sent, asked, true), [...needed])
  platform.serve(Money.AddDepositCutMoney, (sent, asked) => enter(sent, asked, false), [...needed])
}
