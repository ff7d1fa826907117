import type { View } from '@/phone/view.ts'
import type { FixPackageEntry, LinkagePackageEntry, SaleEntry } from '@/platform/cart.ts'
import { beginPurchase, giftsOf } from '@/shared/cart/purchase.ts'
import { openStep, stepPage } from '@/shared/steps/steps.ts'
import { storage } from '@/kit/session/storage.ts'

/** What is to be ordered. */
export type Purchase =
  /** The ticked lines of the cart, or of a promotion's shopping list. */
  | { from: 'cart'; promotionMainId?: string }
  | { from: 'sale'; saleData: SaleEntry[]; isSalePress?: string; promotionMainId?: string }
  | { from: 'fixPackage'; fixPackageList: FixPackageEntry[] }
  | { from: 'linkagePackage'; linkagePackageList: LinkagePackageEntry[] }

/**
 * Opens order confirmation, and is the only way there. The page orders whatever stands in storage, so the goods of an
 * abandoned purchase are removed first, and any view that still shows them is closed.
 */
export async function openConfirmation(view: View, purchase: Purchase): Promise<void> {
  // Who has left the page meanwhile isn't taken to an order.
  if (view.inApp && !(view.visible.value && view.list().includes(view.id))) return
  const gifts = purchase.from === 'cart' ? giftsOf(view, purchase.promotionMainId) : []
  storage.empty('dataJson', 'saleData', 'fixPackageList', 'linkagePackageList')
  beginPurchase(view)
  if (gifts.length) storage.set('dataJson', gifts)
  if (purchase.from === 'sale') storage.set('saleData', purchase.saleData)
  if (purchase.from === 'fixPackage') storage.set('fixPackageList', purchase.fixPackageList)
  if (purchase.from === 'linkagePackage') storage.set('linkagePackageList', purchase.linkagePackageList)

  view.closeWhere((id) => id.includes(stepPage(view, 'confirmation')))
  await openStep(view, 'confirmation', {
    ...('promotionMainId' in purchase && { promotionMainId: purchase.promotionMainId }),
    ...('isSalePress' in purchase && { isSalePress: purchase.isSalePress }),
  })
}
