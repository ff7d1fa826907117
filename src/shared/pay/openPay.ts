import { viewId } from '@/phone/address.ts'
import { toast } from '@/phone/dialogs.ts'
import type { View } from '@/phone/view.ts'
import { hasUnsaved } from '@/kit/form/useLeaveGuard.ts'
import type { Decimal } from '@/kit/format/decimal.ts'
import { numFixed } from '@/kit/format/decimal.ts'
import { openStep, stepPage } from '@/shared/steps/steps.ts'
import { storage } from '@/kit/session/storage.ts'

export interface OrderToPay {
  orderid: string
  /** What is left to pay. */
  money: Decimal
  /** Where the payment begins: the order list says "orderlist". Without it, what the confirmation left stays. */
  frompay?: string
  /** Whose order it is, where staff pay. */
  cid?: string
}

/**
 * Opens the payment page of one order. Only one is ever open: two would offer to pay twice. Unsaved changes of the
 * order have to be saved first.
 */
export async function openPay(
  view: View,
  { orderid, money, frompay, ...customer }: OrderToPay,
): Promise<void> {
  if (hasUnsaved(view)) return toast('请先保存修改的内容')
  if (frompay !== undefined) storage.set('frompay', frompay)
  view.close(viewId(stepPage(view, 'payment')))
  await openStep(view, 'payment', { orderid, money: numFixed(money), ...customer })
}
