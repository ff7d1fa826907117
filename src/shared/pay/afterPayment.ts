import { viewId, type ViewId } from '@/phone/address.ts'
import type { Launch } from '@/phone/launch.ts'
import type { View } from '@/phone/view.ts'

const paying = [
  viewId('submit_order'),
  viewId('order_pay'),
  viewId('pay_way_deposit'),
  viewId('pay_way_transfer'),
]

export interface PaidOrder {
  orderId: string
  /** "" when it isn't known. */
  orderPayno: string
  ordermony: string
  /** "offline": the seller still has to confirm it. */
  paytype?: 'offline'
  deposit?: 'deposit'
}

/** A top-up of the deposit; one by bank is "offline" too. */
export type ToppedUp = Pick<PaidOrder, 'orderPayno' | 'ordermony' | 'paytype'>

/** What became of the money can be seen even when the network goes while it is paid. */
export function prepareResults(view: View): void {
  view.prepare('my_order')
  view.prepare('pay_success')
}

/** Shows a payment's result. The pages that led to it are gone by then, so that back never leads to a paid order. */
export async function showPaid(view: View, paid: PaidOrder): Promise<void> {
  view.reload(viewId('my_order'))
  view.reload(viewId('user_pay_info'))
  await openInstead(view, paying, 'pay_success', { ...paid })
}

/** Back to the orders as they are now. */
export async function returnToOrders(view: View): Promise<void> {
  const orders = viewId('my_order')
  const left = [...paying, viewId('pay_success')]
  if (!view.inApp || !view.list().includes(orders)) return openInstead(view, left, 'my_order')
  view.reload(orders)
  view.show(orders)
  left.forEach((id) => view.close(id))
}

async function openInstead(view: View, left: ViewId[], page: string, launch?: Launch): Promise<void> {
  // In a browser a page that closes itself is replaced by the next one.
  if (!view.inApp) view.close()
  await view.open(page, launch)
  if (view.inApp) left.forEach((id) => view.close(id))
}

/** Shows what came of a top-up in place of the page that sent it. */
export async function showToppedUp(view: View, toppedUp: ToppedUp): Promise<void> {
  await openInstead(view, [view.id], 'user_topup_result', { ...toppedUp })
}
