import { PaymentType, type PaymentTypeCode } from '@/platform/payment.ts'
import type { SuPaymentFilter } from '@/platform/staffMoney.ts'
import { choicesOf } from '@/kit/format/choicesOf.ts'
import type { Person } from '@/shared/people/lists.ts'

/** The filter of the lists of receipts and of deposit movements. */
export interface MoneyFilter {
  payNo: string
  orderNo: string
  customer: Person
  dealer: Person
  /** "YYYY-MM-DD", or "". */
  resultStart: string
  resultEnd: string
  PaymentType: PaymentTypeCode | 0
  /** The state of a receipt, or what a movement was for; 0 for all. */
  kind: number
}

const anybody: Person = { id: '', name: '' }

export const newMoneyFilter = (kind = 0): MoneyFilter => ({
  payNo: '',
  orderNo: '',
  customer: anybody,
  dealer: anybody,
  resultStart: '',
  resultEnd: '',
  PaymentType: 0,
  kind,
})

export interface Choice<Value> {
  value: Value
  text: string
}

export const paymentTypes: readonly Choice<PaymentTypeCode | 0>[] = [
  { value: 0, text: '全部' },
  ...choicesOf(PaymentType, {
    transfer: '线下转账',
    deposit: '预存款支付',
    alipay: '支付宝支付',
    wechat: '微信支付',
    moved: '预存款调拨',
  }),
]

/** The filter as the platform takes it. */
export const sentFilter = (filter: MoneyFilter, StaffId: string): SuPaymentFilter => ({
  StaffId,
  PaymentNo: filter.payNo.trim(),
  OrderNo: filter.orderNo.trim(),
  CustomerId: filter.customer.id,
  DealerId: filter.dealer.id,
  PaymentType: filter.PaymentType,
  StartTime: filter.resultStart,
  EndTime: filter.resultEnd,
})

/** The filter in words, as it stands above the list. */
export function moneyFilterWords(filter: MoneyFilter, kinds: readonly Choice<number>[]): string[] {
  const period = [filter.resultStart, filter.resultEnd]
  const chosen = <Value>(options: readonly Choice<Value>[], value: Value) =>
    value ? (options.find((one) => one.value === value)?.text ?? '') : ''
  return [
    chosen(kinds, filter.kind),
    filter.payNo.trim(),
    filter.orderNo.trim(),
    filter.customer.name,
    filter.dealer.name,
    period.some(Boolean) ? period.join('至') : '',
    chosen(paymentTypes, filter.PaymentType),
  ].filter(Boolean)
}
