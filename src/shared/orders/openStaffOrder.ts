import { viewId } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'
import { storage } from '@/kit/session/storage.ts'

/** Forgets goods handed over to an order's page, and that the order was being approved. */
export const endOrderChange = (): void => storage.empty('addproductJson', 'isAppver')

/** Opens an order as its seller sees it. */
export async function openStaffOrder(
  view: View,
  { orderid, HideAgainBuy = false }: { orderid: string; HideAgainBuy?: boolean },
): Promise<void> {
  const page = viewId('Manage/orderDetail')
  if (view.inApp && view.list().includes(page)) {
    view.fire(page, 'updateOrder', { orderid, HideAgainBuy })
    return view.show(page)
  }
  endOrderChange()
  await view.open('Manage/orderDetail', { orderid, HideAgainBuy })
}
