import { sideOf, viewId } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'

/** Whether shops have pages here: only customers look around in them, for others a shop is a name. */
export const hasShopPages = (view: View): boolean => sideOf(view.page) === 'Client'

/** Opens a dealer's shop, each in a view of its own. */
export async function openDealerShop(view: View, shopId: string): Promise<void> {
  await view.open('shopHome', { storeId: shopId }, { id: viewId('shopHome', `?storeId=${shopId}`) })
}
