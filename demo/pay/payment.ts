import Big from 'big.js'
import {
  type PaymentRecord,
  type PaymentTypeCode,
  ReceiptState,
  type ReceiptStateCode,
} from '../../src/platform/payment.ts'
import { customerOf } from '../customers/customer.ts'
import { attachmentsOf } from '../files/attachments.ts'
import { moment } from '../reading.ts'
import { receivingAccount } from './receivingAccounts.ts'
import type { State } from '../state.ts'

/** What one category of a deposit gave to a payment. */
export interface DepositPart {
  deposit: string
  money: number
}

/** Money of a customer that moved. */
export interface Payment {
  id: string
  no: string
  /** The payment id that it was sent with; "" when the platform made it by itself. */
  sentAs: string
  customer: string
  /** "" when it belongs to none. */
  order: string
  /** 1 and 2 top-ups, 3 order, 4 other payment, 5 rebate, 6 refund, 11 deducted after something was voided. */
  kind: 1 | 2 | 3 | 4 | 5 | 6 | 11
  type: PaymentTypeCode
  /** "" for money that didn't come from the deposit; the first category where `parts` names several. */
  deposit: string
  money: number
  parts?: DepositPart[]
  at: number
  /** 1 to be confirmed, 2 received, 3 cancelled, 4 void. */
  state: ReceiptStateCode
  remark: string
  /** The account that a transfer went to. */
  account?: string
  /** The day that its customer named. */
  paidOn?: string
}

export const typeNames: Record<PaymentTypeCode, string> = {
  1: '线下转账',
  2: '预存款支付',
  3: '微信支付',
  4: '支付宝支付',
  7: '预存款调拨',
}

const states: Record<ReceiptStateCode, string> = { 1: '待确认', 2: '已收款', 3: '已取消', 4: '已作废' }

const kinds: Record<Payment['kind'], string> = {
  1: '现金充值',
  2: '其他充值',
  3: '订单付款',
  4: '其他付款',
  5: '返点',
  6: '退款',
  11: '作废扣减',
}

export const partsOf = ({ parts, deposit, money }: Payment): DepositPart[] => parts ?? [{ deposit, money }]

/** What all movements together have brought to a category of a deposit. */
export const depositMoved = ({ payments }: State, customer: string, deposit: string): Big =>
  payments
    .filter((one) => one.customer === customer && one.state === ReceiptState.received)
    .flatMap((one) => partsOf(one).map((part) => ({ ...part, isTaken: takes.has(one.kind) })))
    .filter((part) => part.deposit === deposit)
    .reduce((sum, { money, isTaken }) => (isTaken ? sum.minus(money) : sum.plus(money)), Big(0))
const takes = new Set<Payment['kind']>([3, 4, 11])

/** Money that moved, as bills and journals tell it. */
export function paymentRecord(state: State, payment: Payment): PaymentRecord {
  const order = state.orders.find(({ id }) => id === payment.order)
  const time = moment(payment.at)
  const customer = customerOf(state, payment.customer)
  const account = payment.type === 1 && receivingAccount(state, customer, payment.account)
  return {
    IdStr: payment.id,
    PaymentNo: payment.no,
    ProceeState: states[payment.state],
    Money: payment.money,
    CreateTime: payment.paidOn || time,
    CreateTimeStr: time.slice(0, 16),
    YeahMonth: `${time.slice(0, 4)}年${time.slice(5, 7)}月`,
    ProceedsInfoStr: order ? `${kinds[payment.kind]}：${order.no}` : kinds[payment.kind],
    PaymentType: payment.type,
    PaymentTypeName: typeNames[payment.type],
    PropaymentType: typeNames[payment.type],
    DepositCategoryName: partsOf(payment)
      .map(({ deposit }) => customer.deposits.find(({ id }) => id === deposit)?.name ?? '')
      .join('、'),
    BankAccountData: account ? [account] : [],
    LogTime: payment.paidOn || time,
    CheckTime: payment.state === ReceiptState.open ? '' : time,
    FileCount: attachmentsOf(state, '8', payment.id).length,
    Remark: payment.remark,
  }
}
