import { viewId } from '@/phone/address.ts'
import { storage, viewStorage } from '../session/storage.ts'

/** What a purchase leaves on the phone while it is being confirmed. */
const ownKeys = ['confirmorderid', 'buyCart', 'uploadCount', 'DeliveryDate', 'DeliveryRemarks'] as const
const page = viewStorage(viewId('confirm_order'))

/** Nothing that was said about another purchase goes with this one. */
export function beginPurchase(): void {
  storage.empty(...ownKeys)
  page.remove('isOver')
}

/** The customer went back: the goods and gifts stay, what was said about the order goes. */
export function leavePurchase(): void {
  storage.empty(...ownKeys, 'orderDeliveryId')
  page.set('isOver', 'true')
}

export function completePurchase(): void {
  storage.empty('dataJson', ...ownKeys, 'saleData', 'fixPackageList', 'linkagePackageList')
  page.set('isOver', 'true')
}

/** The history of a browser still leads to confirmations that were left. They would show other goods than before. */
export function isPurchaseOver(): boolean {
  return page.get('isOver') === 'true'
}
