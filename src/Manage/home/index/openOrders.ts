import { viewId } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'

/** The orders in one state ("待出库"), on their own tab. */
export function openOrders(view: View, attName: string): void {
  const shell = viewId('indexApp')
  if (!view.inApp || !view.list().includes(shell)) return void view.open('orderList', { attName })
  const orders = viewId('orderList')
  view.fire(shell, 'showTab', { id: orders })
  view.fire(orders, 'showOrders', { attName })
}
