import type { View } from '@/phone/view.ts'
import { storage } from '@/shared/session/storage.ts'

/** What was being changed about an order is over when another one is opened. */
export const endOrderChange = (): void => storage.empty('addproductJson', 'isAppver')

/** Opens an order as its seller sees it. */
export async function openStaffOrder(
  view: View,
  { orderid, HideAgainBuy = false }: { orderid: string; HideAgainBuy?: boolean },
): Promise<void> {
  endOrderChange()
  await view.open('Manage/orderDetail', { orderid, HideAgainBuy })
}
