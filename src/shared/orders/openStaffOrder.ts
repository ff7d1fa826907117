import type { View } from '@/phone/view.ts'
import { storage } from '@/shared/session/storage.ts'

/** Opens an order as its seller sees it. What was being changed about another one is over then. */
export async function openStaffOrder(
  view: View,
  { orderid, HideAgainBuy = false }: { orderid: string; HideAgainBuy?: boolean },
): Promise<void> {
  storage.empty('oldproductJson', 'addproductJson', 'isAppver')
  await view.open('Manage/orderDetail', { orderid, HideAgainBuy })
}
