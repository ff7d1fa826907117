import { nextTick } from 'vue'
import { viewId } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'

/** Opens the orders in one state, such as "待出库", on the tab of the orders. */
export async function openOrders(view: View, attName: string): Promise<void> {
  const shell = viewId('indexApp')
  if (!view.inApp || !view.list().includes(shell)) return view.open('orderList', { attName })
  const orders = viewId('orderList')
  view.fire(shell, 'showTab', { id: orders })
  // Waits until the shell has made the tab's view.
  await nextTick()
  view.fire(orders, 'showOrders', { attName })
}
