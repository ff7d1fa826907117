import { ReceiptState, type ReceiptStateCode } from '@/platform/payment.ts'
import { choicesOf } from '@/kit/format/choicesOf.ts'
import { numCompare, type Decimal } from '@/kit/format/decimal.ts'

/** Choices for filtering payments by state. */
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

/** What the seller can do with a payment: nothing if its sum is negative, as when a surplus went to the deposit. */
export const actionOf = (receipt: { State: ReceiptStateCode; Money: Decimal }): ReceiptAction | undefined =>
  numCompare(receipt.Money, 0) > 0 ? actions[receipt.State] : undefined
