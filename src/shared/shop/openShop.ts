import type { View } from '@/phone/view.ts'
import { viewId } from '@/phone/address.ts'

/** Opens a dealer's shop, each in a view of its own. */
export async function openDealerShop(view: View, shopId: string): Promise<void> {
  await view.open('shopHome', { storeId: shopId }, { id: viewId('shopHome', `?storeId=${shopId}`) })
}
