import { sideOf, viewId, type ViewId } from '@/phone/address.ts'
import { useView, type View } from '@/phone/view.ts'
import type { GiftEntry } from '@/platform/cart.ts'
import { historyEntry } from '@/kit/session/historyEntry.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import {
  isolatedStorage,
  runStorage,
  storage,
  viewStorage,
  type StorageKey,
  type Stored,
} from '@/kit/session/storage.ts'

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

/** The page that confirms. In a browser one tab may have several in its history, each with a purchase of its own. */
const ownerId = () => (runStorage.get('purchase') ?? viewId('confirm_order')) as ViewId
const marks = () => viewStorage(ownerId())

function own(view: View): void {
  const entry = historyEntry(view)
  runStorage.set('purchase', view.id + (entry && `.${entry}`))
}

/** The purchase that is being confirmed here, whatever another tab buys meanwhile. */
export const ownPurchase = {
  get: <Key extends StorageKey>(key: Key) => isolatedStorage(ownerId()).get(key),
  set: <Key extends StorageKey>(key: Key, value: Stored<Key>) => isolatedStorage(ownerId()).set(key, value),
}

const forget = () => isolatedStorage(ownerId()).forget(...goodsKeys, ...orderKeys, 'orderDeliveryId')

/** Nothing that was said about another purchase goes with the next one. */
export function beginPurchase(view: View): void {
  storage.empty(...orderKeys)
  // Customers get their next order in the way that they chose last; that of staff is somebody else's.
  if (sideOf(view.page) === 'Manage') storage.empty('orderDeliveryId')
}

/**
 * For what is bought or changed by an order that exists. A page that is loaded again, as on the way back from the gifts,
 * goes on with the same purchase, and so does one from which something else was bought.
 */
export function useOrdersPurchase(orderId: string): void {
  const view = useView()
  own(view)
  useShownAgain(() => own(view))
  // A browser leads forward to a purchase that has gone: the next one is another.
  if (marks().get('orderid') === orderId && !isPurchaseOver()) return
  beginPurchase(view)
  forget()
  ownPurchase.set('dataJson', [])
  marks().set('orderid', orderId)
  marks().set('isOver', 'false')
}

/**
 * A page that is loaded again goes on with its own purchase, unless somebody else has logged in since. Who enters its
 * address wants what is to be bought now.
 */
export function resumePurchase(view: View, customerId: string): void {
  own(view)
  const former = marks().get('customerId')
  if (former !== undefined && former !== customerId) forget()
  marks().set('customerId', customerId)
}

/** The customer went back: the goods and gifts stay, what was said about the order goes. */
export function leavePurchase(): void {
  storage.empty(...orderKeys, 'orderDeliveryId')
  marks().set('isOver', 'true')
}

export function completePurchase(): void {
  storage.empty(...goodsKeys, ...orderKeys)
  keepGifts([])
  marks().set('isOver', 'true')
}

/** The history of a browser still leads to confirmations that were left. They would show other goods than before. */
export function isPurchaseOver(): boolean {
  return marks().get('isOver') === 'true'
}

/** The cart, or the shopping list of a promotion. Staff fill one for each customer. */
const basketOf = ({ page, launch }: View, promotionMainId: string) =>
  `${sideOf(page) === 'Manage' ? launch.text('cid') : ''} ${promotionMainId}`

/** The gifts that were chosen for a basket wait with it, whatever is bought meanwhile. */
export const giftsOf = (view: View, promotionMainId = ''): GiftEntry[] =>
  storage.get('basketGifts')?.[basketOf(view, promotionMainId)] ?? []

/** What is confirmed comes from a basket, to which its gifts belong. */
export const buysBasket = (view: View, promotionMainId: string): void =>
  marks().set('basket', basketOf(view, promotionMainId))

export function chooseGiftsOf(gifts: GiftEntry[]): void {
  ownPurchase.set('dataJson', gifts)
  keepGifts(gifts)
}

function keepGifts(gifts: GiftEntry[]): void {
  const basket = marks().get('basket')
  if (basket !== undefined) storage.set('basketGifts', { ...storage.get('basketGifts'), [basket]: gifts })
}
