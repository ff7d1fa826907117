import { nextTick } from 'vue'
import { viewId } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'

/** The orders in one state ("待出库"), on their own tab. */
export async function openOrders(view: View, attName: string): Promise<void> {
  const shell = viewId('indexApp')
  if (!view.inApp || !view.list().includes(shell)) return view.open('orderList', { attName })
  const orders = viewId('orderList')
  view.fire(shell, 'showTab', { id: orders })
  // The shell makes the tab's view when it hears of it.
  await nextTick()
  view.fire(orders, 'showOrders', { attName })
}
