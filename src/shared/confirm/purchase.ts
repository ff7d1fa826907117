import { viewId } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'
import { cameBack } from '@/shared/list/useKeptPlace.ts'
import { ownStorage, storage, viewStorage } from '@/shared/session/storage.ts'

/** What is bought: goods as other pages hand them over, and the gifts that were chosen for them. */
const goodsKeys = ['dataJson', 'saleData', 'fixPackageList', 'linkagePackageList'] as const
/** What a purchase leaves on the phone while it is being confirmed. */
const orderKeys = [
  'confirmorderid',
  'buyCart',
  'uploadCount',
  'DeliveryDate',
  'DeliveryRemarks',
  'Deliverycomm',
] as const
const page = viewStorage(viewId('confirm_order'))

/** The purchase that this tab confirms, whatever another one buys meanwhile. */
export const ownPurchase = ownStorage(viewId('confirm_order'))

/** Nothing that was said about another purchase goes with this one. */
export function beginPurchase(): void {
  ownPurchase.empty(...orderKeys)
  ownPurchase.forget(...goodsKeys)
  page.remove('isOver')
}

/**
 * For what is bought or changed by an order that exists. A page that is loaded again, as on the way back from the gifts,
 * goes on with the same purchase.
 */
export function beginOrdersPurchase(view: View, orderId: string): void {
  const kept = viewStorage(view.id)
  if (kept.get('orderid') === orderId) return
  beginPurchase()
  ownPurchase.set('dataJson', [])
  kept.set('orderid', orderId)
}

/**
 * A page that is loaded again goes on with its own purchase, unless somebody else has logged in since. Who enters its
 * address wants what is to be bought now.
 */
export function resumePurchase(view: View, customerId: string): void {
  const former = page.get('customerId')
  const isAnother = former !== undefined && former !== customerId
  const isEntered = !view.inApp && !cameBack() && !document.referrer.startsWith(location.origin)
  if (isAnother || isEntered) ownPurchase.forget(...goodsKeys, ...orderKeys)
  if (isEntered) page.remove('isOver')
  page.set('customerId', customerId)
}

/** The customer went back: the goods and gifts stay, what was said about the order goes. */
export function leavePurchase(): void {
  storage.empty(...orderKeys, 'orderDeliveryId')
  page.set('isOver', 'true')
}

export function completePurchase(): void {
  storage.empty(...goodsKeys, ...orderKeys)
  page.set('isOver', 'true')
}

/** The history of a browser still leads to confirmations that were left. They would show other goods than before. */
export function isPurchaseOver(): boolean {
  return page.get('isOver') === 'true'
}
