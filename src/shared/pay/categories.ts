import type { CustomerDeposit, PayListEntry } from '@/platform/payment.ts'
import { numCompare, numFixed } from '@/kit/format/decimal.ts'
import { fenAsYuan, fenOf, wholeFenText } from './amounts.ts'

/** The share of an order that can be paid from any category. */
const unlimitedId = '0'

export type PayMethod = 'deposit' | 'other'

/** Why an order can't be paid this way, by its shares of deposit categories; "" when it can. */
export function refusalByShares(
  method: PayMethod,
  { shares, isPartPay, amount, deposit }: OrderMoney,
): string {
  if (!shares.length) return ''
  const bound = shares.filter((share) => share.DepositCategoryIdStr !== unlimitedId && share.PayAmount > 0)
  if (method === 'other') return bound.length ? '指定预存款订单金额含指定预存款支付，请使用预存款支付' : ''
  if (isPartPay) return numCompare(amount, deposit) > 0 ? '预存款余额不足' : ''
  const short = bound.filter((share) => share.SurplusAmount < share.PayAmount)
  if (!short.length) return ''
  return `指定预存款${short.map((share) => share.DepositCategoryName + ',').join('')}余额不足`
}

export interface OrderMoney {
  shares: readonly CustomerDeposit[]
  isPartPay: boolean
  /** What is to be paid now, as typed. */
  amount: string
  /** The customer's whole deposit. */
  deposit: string
}

/** The part of an order, in yuan, that any category may pay. */
export function unlimitedAmount(shares: readonly CustomerDeposit[]): number {
  const unlimited = shares.findLast(
    (share) => share.DepositCategoryIdStr === unlimitedId && share.PayAmount > 0,
  )
  return unlimited?.PayAmount ?? 0
}

/** The categories that get an amount field. */
export function payingCategories(shares: readonly CustomerDeposit[]): CustomerDeposit[] {
  const isFree = unlimitedAmount(shares) > 0
  return shares.filter(
    (share) =>
      share.DepositCategoryIdStr !== unlimitedId &&
      (share.PayAmount > 0 || (isFree && share.SurplusAmount > 0)),
  )
}

/**
 * Proposes an amount for each category. In their order, they take what is bound to them and as much of the free part
 * as their balance has room for, until the amount to pay is used up.
 */
export function proposedAmounts(
  categories: readonly CustomerDeposit[],
  unlimited: number,
  amount: string,
): string[] {
  let free = fenOf(unlimited)
  let left = fenOf(amount)
  return categories.map((category) => {
    const bound = fenOf(category.PayAmount)
    const balance = fenOf(category.SurplusAmount)
    const spare = Math.max(balance - bound, 0)
    let own = Math.min(bound, balance)
    if (free > 0) {
      own = spare > free ? bound + free : balance
      free = Math.max(free - spare, 0)
    }
    own = Math.max(Math.min(own, left), 0)
    left -= own
    return fenAsYuan(own)
  })
}

/** What a typed amount becomes when its field is left. */
export function settledAmount(typed: string, category: CustomerDeposit, isPartPay: boolean): string {
  const amount = fenOf(typed)
  if (!typed.trim() || amount < 0) return '0'
  const balance = Math.max(fenOf(category.SurplusAmount), 0)
  const least = isPartPay ? 0 : Math.min(fenOf(category.PayAmount), balance)
  if (amount < least) return fenAsYuan(least)
  if (amount > balance) return fenAsYuan(balance)
  return wholeFenText(typed)
}

export interface CategoryPayment {
  category: CustomerDeposit
  /** As it stands in the field. */
  amount: string
}

/** The entries of a payment from several categories, or why it can't be sent. */
export function toPayList(
  payments: readonly CategoryPayment[],
  { amount, unlimited, remark }: { amount: string; unlimited: number; remark: string },
): { entries: PayListEntry[]; refused: string } {
  const paying = payments.filter((payment) => Number(payment.amount) > 0)
  const total = fenOfAll(payments)
  const excess = paying.reduce(
    (sum, payment) => sum + Math.max(fenOf(payment.amount) - fenOf(payment.category.PayAmount), 0),
    0,
  )
  const entries = paying.map((payment): PayListEntry => ({
    PaymentType: 2,
    PayId: 0,
    BankAccountId: '',
    DepositCategoryId: payment.category.DepositCategoryIdStr,
    Money: wholeFenText(payment.amount),
    Remark: remark,
  }))
  return { entries, refused: refusal() }

  function refusal(): string {
    if (total < fenOf(amount)) return `支付金额需等于￥${numFixed(amount)}`
    if (total > fenOf(amount)) return `支付金额不能大于￥${numFixed(amount)}`
    if (excess <= fenOf(unlimited)) return ''
    return unlimited > 0 ? `非指定付款预存款总额不能大于￥${unlimited}` : '请按照指定类目金额填写'
  }
}

/** In fen. */
export function fenOfAll(payments: readonly CategoryPayment[]): number {
  return payments.reduce((sum, payment) => sum + Math.max(fenOf(payment.amount), 0), 0)
}

/** The one entry of a deposit without categories. */
export function singlePayList(amount: string, remark: string): PayListEntry[] {
  return [
    {
      PaymentType: '2',
      PayId: '0',
      BankAccountId: '',
      DepositCategoryId: '0',
      Money: amount,
      Remark: remark,
    },
  ]
}
