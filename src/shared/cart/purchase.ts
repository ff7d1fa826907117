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

/** Starts a purchase: removes what was entered for the former one. */
export function beginPurchase(view: View): void {
  storage.empty(...orderKeys)
  // Staff's next order may be another customer's: the delivery method isn't kept.
  if (sideOf(view.page) === 'Manage') storage.empty('orderDeliveryId')
}

/**
 * Starts or continues the purchase of an order that exists. It goes on after a reload, as on the way back from the
 * gifts, and after something else was bought from this page.
 */
export function useOrdersPurchase(orderId: string): void {
  const view = useView()
  own(view)
  useShownAgain(() => own(view))
  // After a reload the purchase goes on. One that is over starts anew: a browser's "forward" leads back to its page.
  if (marks().get('orderid') === orderId && !isPurchaseOver()) return
  beginPurchase(view)
  forget()
  ownPurchase.set('dataJson', [])
  marks().set('orderid', orderId)
  marks().set('isOver', 'false')
}

/**
 * Continues this page's purchase after a reload, unless another customer has logged in since. A page that is opened
 * anew, as by typing its URL, starts with the goods that were chosen last.
 */
export function resumePurchase(view: View, customerId: string): void {
  own(view)
  const former = marks().get('customerId')
  if (former !== undefined && former !== customerId) forget()
  marks().set('customerId', customerId)
}

/** Leaves the confirmation: goods and gifts stay, what was entered about the order goes. */
export function leavePurchase(): void {
  storage.empty(...orderKeys, 'orderDeliveryId')
  marks().set('isOver', 'true')
}

export function completePurchase(): void {
  storage.empty(...goodsKeys, ...orderKeys)
  keepGifts([])
  marks().set('isOver', 'true')
}

/**
 * Whether this page's purchase was sent or left. A browser's history still leads there, and it would show other goods.
 */
export function isPurchaseOver(): boolean {
  return marks().get('isOver') === 'true'
}

/** The cart, or the shopping list of a promotion. Staff fill one for each customer. */
const basketOf = ({ page, launch }: View, promotionMainId: string) =>
  `${sideOf(page) === 'Manage' ? launch.text('cid') : ''} ${promotionMainId}`

/** The gifts that were chosen for a basket wait with it, whatever is bought meanwhile. */
export const giftsOf = (view: View, promotionMainId = ''): GiftEntry[] =>
  storage.get('basketGifts')?.[basketOf(view, promotionMainId)] ?? []

/** Remembers which cart or shopping list is being confirmed: the chosen gifts are kept with it. */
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
