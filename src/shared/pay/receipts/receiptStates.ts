import { ReceiptState, type ReceiptStateCode } from '@/platform/payment.ts'
import { choicesOf } from '@/kit/format/choicesOf.ts'
import { numCompare, type Decimal } from '@/kit/format/decimal.ts'

/** What lists of payments are narrowed by. */
export const receiptStates = [
  { value: 0 as const, text: '全部' },
  ...choicesOf(ReceiptState, { open: '待确认', received: '已收款', cancelled: '已取消', void: '已作废' }),
]

export type ReceiptAction = '取消' | '作废'
const actions: Record<ReceiptStateCode, ReceiptAction | undefined> = {
  [ReceiptState.open]: '取消',
  [ReceiptState.received]: '作废',
  [ReceiptState.cancelled]: undefined,
  [ReceiptState.void]: undefined,
}

/** What its seller can do with a payment. Money that was moved on stays where it is. */
export const actionOf = (receipt: { State: ReceiptStateCode; Money: Decimal }): ReceiptAction | undefined =>
  numCompare(receipt.Money, 0) > 0 ? actions[receipt.State] : undefined
