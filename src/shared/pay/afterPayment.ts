import { sideOf, viewId, type ViewId } from '@/phone/address.ts'
import type { Handed } from '@/phone/pages.ts'
import type { View } from '@/phone/view.ts'
import { endOrderChange } from '@/shared/orders/openStaffOrder.ts'
import { stepPage, type Step } from '@/shared/steps/steps.ts'
import { runStorage } from '@/kit/session/storage.ts'

const stepIds = (view: View, ...steps: Step[]) => steps.map((step) => viewId(stepPage(view, step)))
const paying = (view: View) => [
  viewId('submit_order'),
  ...stepIds(view, 'payment', 'payByDeposit', 'payByTransfer'),
]

export interface PaidOrder {
  orderId: string
  /** "" when it isn't known. */
  orderPayno: string
  ordermony: string
  /** "offline": the seller still has to confirm it. */
  paytype?: 'offline'
  deposit?: 'deposit'
  /** What is left to pay of the order, after a part of it. */
  rest?: string
}

/** A top-up of the deposit; one by bank is "offline" too. */
export type ToppedUp = Pick<PaidOrder, 'orderPayno' | 'ordermony' | 'paytype'>

/** Preloads the pages that show a payment's result, in case the network fails while it is paid. */
export function prepareResults(view: View): void {
  view.preload(stepPage(view, 'orders'))
  view.preload(stepPage(view, 'paid'))
}

/**
 * Shows a payment's result. In the app the pages that led to it are gone by then. In a phone browser back may lead to the
 * payment page once more, which says that the order is paid.
 */
export async function showPaid(view: View, paid: PaidOrder): Promise<void> {
  view.reload(viewId(stepPage(view, 'orders')))
  view.reload(viewId('user_pay_info'))
  view.reload(viewId('forCustomerCutMoney'))
  view.fire(viewId('forcustomerDepositList'), 'refDeposit')
  await openInstead(view, paying(view), stepPage(view, 'paid'), { ...paid })
}

/** Back to the orders as they are now; for staff to the one that was paid. */
export async function returnToOrders(view: View): Promise<void> {
  const left = [...paying(view), ...stepIds(view, 'paid')]
  if (sideOf(view.page) === 'Manage') {
    const orderid = view.launch.text('orderid') || view.launch.text('orderId')
    endOrderChange()
    return openInstead(view, [...left, viewId('collectionRecord')], 'orderDetail', {
      orderid,
      HideAgainBuy: runStorage.get('HideAgainBuy') === orderid,
    })
  }
  const orders = viewId('my_order')
  if (!view.inApp || !view.list().includes(orders)) return openInstead(view, left, 'my_order')
  view.reload(orders)
  view.show(orders)
  left.forEach((id) => view.close(id))
}

async function openInstead<Page extends string>(
  view: View,
  left: ViewId[],
  page: Page,
  ...handed: Handed<Page>
): Promise<void> {
  // In a browser a page that closes itself is replaced by the next one.
  if (!view.inApp) view.close()
  await view.open(page, ...handed)
  if (view.inApp) left.forEach((id) => view.close(id))
}

/** Shows what came of a top-up in place of the page that sent it. */
export async function showToppedUp(view: View, toppedUp: ToppedUp): Promise<void> {
  await openInstead(view, [view.id], 'user_topup_result', { ...toppedUp })
}
