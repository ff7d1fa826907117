import Big from 'big.js'
import { OrderStage } from '../../src/platform/order.ts'
import { type CombPayRequest, type PaymentTypeCode, ReceiptState } from '../../src/platform/payment.ts'
import { customerOf } from '../customers/customer.ts'
import { dueOf, settlePoints } from '../orders/books.ts'
import type { Order } from '../orders/order.ts'
import { signatureOf } from '../login/account.ts'
import { Refusal } from '../platform.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'
import { takeDeposit } from './deposits.ts'
import type { Payment } from './payment.ts'

export interface Paid {
  PaymentNo: string
  Amount: number
}

/** Why an order can't be paid; "" when it can. */
export function payRefusal(state: State, order: Order): string {
  if (order.state === OrderStage.void) return '订单已作废，不能付款'
  return dueOf(state, order) > 0 ? '' : '订单已付款，请勿重复支付'
}

/** Why so much can't be paid of an order; "" when it can. What was announced needn't be paid again. */
export function amountRefusal(state: State, order: Order, money: Big): string {
  const due = dueOf(state, order)
  if (money.gt(due)) return `付款金额不能大于待付金额${due.toFixed(2)}元`
  const isWhole = money.plus(announcedFor(state, order)).gte(due)
  return isWhole || customerOf(state, order.customer).isPartPay ? '' : `付款金额不足，待付${due.toFixed(2)}元`
}

/** Pays an order from the deposit, or writes down a transfer that the seller has yet to see. */
export function payOrder(
  state: State,
  order: Order,
  { PayList, SysUserId }: Pick<CombPayRequest, 'PayList' | 'SysUserId'>,
): Paid {
  const sentAs = PayList.map(({ PayId }) => String(PayId)).find((id) => id !== '0' && id !== '') ?? ''
  const known = state.payments.find((one) => sentAs && one.sentAs === sentAs)
  if (known) {
    if (known.order !== order.id) throw new Refusal('支付流水号已被使用')
    return answer(known)
  }
  const refusal = payRefusal(state, order)
  if (refusal) throw new Refusal(refusal)
  if (!PayList.length || PayList.some(({ Money }) => !isMoney(Money))) throw new Refusal('付款金额不正确')
  const money = PayList.reduce((sum, entry) => sum.plus(entry.Money), Big(0))
  const due = dueOf(state, order)
  const wrongSum = amountRefusal(state, order, money)
  // Staff write down whatever has come.
  if (wrongSum && (money.gt(due) || !SysUserId)) throw new Refusal(wrongSum)

  const types = new Set(PayList.map(({ PaymentType }) => Number(PaymentType)))
  const Remark = PayList[0]?.Remark ?? ''
  if (types.size !== 1 || !(types.has(1) || types.has(2))) throw new Refusal('不支持的支付方式')
  if (types.has(1)) {
    const { BankAccountId: account = '', PayDate: paidOn = '' } = PayList[0] ?? {}
    const remark = Remark || '对公转账，待财务确认'
    // Once transfers are announced for the whole sum, the order can't lapse while the seller looks for them.
    if (money.plus(announcedFor(state, order)).gte(due)) order.payBy = 0
    return answer(book(state, order, 1, money.toNumber(), { sentAs, remark, state: 1, account, paidOn }))
  }
  const parts = takeDeposit(state, order, PayList)
  const deposit = parts[0]?.deposit
  const paid = answer(book(state, order, 2, money.toNumber(), { sentAs, remark: Remark, deposit, parts }))
  const payer = state.accounts.find(({ Id }) => Id === SysUserId)
  moveOn(state, order, payer && signatureOf(payer))
  return paid
}

/** Transfers that the seller has yet to see. */
const announcedFor = (state: State, { id }: Order): Big =>
  state.payments
    .filter((one) => one.order === id && one.state === ReceiptState.open)
    .reduce((sum, { money }) => sum.plus(money), Big(0))

/** Money that came through WeChat or Alipay. */
export function bookOnline(state: State, order: Order, type: 3 | 4, money: number, sentAs: string): Paid {
  const known = state.payments.find((one) => one.sentAs === sentAs)
  if (known) return answer(known)
  const paid = answer(book(state, order, type, money, { sentAs }))
  moveOn(state, order)
  return paid
}

function book(
  state: State,
  order: Order,
  type: PaymentTypeCode,
  money: number,
  more: Partial<Payment>,
): Payment {
  const id = freshId()
  const made: Payment = {
    id: more.sentAs || id,
    no: `SK${id.slice(-12)}`,
    sentAs: '',
    customer: order.customer,
    order: order.id,
    kind: 3,
    type,
    deposit: '',
    money,
    at: Date.now(),
    state: 2,
    remark: '',
    ...more,
  }
  state.payments.push(made)
  return made
}

/** Logs a payment. An order that is paid in full goes on to its next review, and brings the customer points. */
function moveOn(state: State, order: Order, who = customerOf(state, order.customer).CustomerName) {
  order.payBy = 0
  const isWhole = dueOf(state, order) === 0
  order.log.push({
    at: Date.now(),
    title: isWhole ? '订单已付款' : '部分付款',
    text: isWhole ? '货款已付清' : `还需支付${dueOf(state, order).toFixed(2)}元`,
    who,
  })
  if (!isWhole) return
  if (order.state === OrderStage.orderReview) order.state = OrderStage.financeReview
  settlePoints(state, order)
}

const isMoney = (text: string) => /^\d+(\.\d{1,2})?$/.test(String(text)) && Number(text) > 0

const answer = ({ no: PaymentNo, money: Amount }: Payment): Paid => ({ PaymentNo, Amount })
