import Big from 'big.js'
import type { CombPayRequest, PaymentTypeCode } from '../../src/platform/payment.ts'
import { customerOf, type Customer, type Deposit } from '../customers/customer.ts'
import { Refusal } from '../platform.ts'
import { movePoints } from '../points/ledger.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'
import type { Paid } from './paying.ts'
import type { Payment } from './payment.ts'
import { receivingAccounts } from './receivingAccounts.ts'

/** A first top-up of a category has to come to this much. */
export const firstThreshold = 100

/** "DRP_<customer>_<category>": whose deposit is topped up. Undefined for the id of an order. */
export function toppedUpBy(state: State, id: string): { owner: Customer; deposit: Deposit } | undefined {
  const [, customer, category] = /^DRP_([^_]+)_(.*)$/.exec(id) ?? []
  if (customer === undefined) return undefined
  const owner = customerOf(state, customer)
  const deposit = owner.deposits.find((one) => (category ? one.id === category : one.isDefault))
  if (!deposit) throw new Refusal('预存款类目不存在')
  if (deposit.isClosed) throw new Refusal('该预存款类目暂不允许充值')
  return { owner, deposit }
}

/** Writes down a top-up by bank. The seller has yet to see its money. */
export function declareTopUp(state: State, { OrderId, PayList }: CombPayRequest): Paid {
  const target = toppedUpBy(state, OrderId)
  const [entry] = PayList
  if (!target || !entry) throw new Refusal('充值信息不完整')
  const { BankAccountId, Money, PayDate, Remark } = entry
  const sentAs = String(entry.PayId)
  const known = state.payments.find((one) => one.sentAs === sentAs)
  if (known) return { PaymentNo: known.no, Amount: known.money }
  if (!/^\d+(\.\d{1,2})?$/.test(Money) || Number(Money) <= 0) throw new Refusal('充值金额不正确')
  const accounts = receivingAccounts(state, target.owner)
  if (!accounts.some(({ IdStr, IsBan }) => IdStr === BankAccountId && !IsBan))
    throw new Refusal('收款账号不可用')
  return book(state, target, 1, Number(Money), {
    sentAs,
    state: 1,
    account: BankAccountId,
    paidOn: PayDate,
    remark: Remark,
  })
}

/** Money that came through WeChat or Alipay is in the deposit at once. */
export function bookTopUp(state: State, id: string, type: 3 | 4, money: number, sentAs: string): Paid {
  const known = state.payments.find((one) => one.sentAs === sentAs)
  if (known) return { PaymentNo: known.no, Amount: known.money }
  const target = toppedUpBy(state, id)
  if (!target) throw new Refusal('没有这笔充值')
  target.deposit.balance = Big(target.deposit.balance).plus(money).toNumber()
  movePoints(state, target.owner, topUpPoints(money), '预存款充值', '在线充值')
  return book(state, target, type, money, { sentAs, state: 2 })
}

/** One for each hundred yuan. */
export const topUpPoints = (money: number): number => Math.floor(money / 100)

function book(
  state: State,
  { owner, deposit }: { owner: Customer; deposit: Deposit },
  type: PaymentTypeCode,
  money: number,
  more: Partial<Payment>,
): Paid {
  const id = freshId()
  const no = `CZ${id.slice(-12)}`
  state.payments.push({
    id: more.sentAs || id,
    no,
    sentAs: '',
    customer: owner.Id,
    order: '',
    kind: 1,
    type,
    deposit: deposit.id,
    money,
    at: Date.now(),
    state: 1,
    remark: '',
    ...more,
  })
  return { PaymentNo: no, Amount: money }
}
