import { viewId } from '@/phone/address.ts'
import { toast } from '@/phone/dialogs.ts'
import type { ViewEvents } from '@/phone/events.ts'
import type { View } from '@/phone/view.ts'
import { AddOrUpdateCart, ReturnCartCount, ReturnCartPromotionCount } from '@/platform/QorvwebCartService.ts'
import type { Session } from '@/shared/session/session.ts'

interface Page {
  view: View
  session: Session
}

/** Which pages show something of the cart, and how they are told that it changed. */
const listeners: [
  page: string,
  event: keyof ViewEvents &
    ('AgainCartCount' | 'reloadProductList' | 'refCartNumber' | 'updateCart' | 'againorprode'),
][] = [
  ['indexAppmain', 'AgainCartCount'],
  ['index', 'reloadProductList'],
  ['ProductList_mobile', 'reloadProductList'],
  ['ProductCategoryGoodsList', 'reloadProductList'],
  ['ProductInfo_mobile', 'refCartNumber'],
  ['shoppingcartMain', 'updateCart'],
  ['shoppingcartSub', 'updateCart'],
  ['shoppingcartSubSecond', 'updateCart'],
  ['cartList', 'updateCart'],
  ['proPromotionMain', 'againorprode'],
  ['order_promotion_details', 'againorprode'],
  ['proActivityinfo', 'againorprode'],
  ['proActivityinfo', 'AgainCartCount'],
  ['order_promotion_details', 'AgainCartCount'],
]

/** Heard by the tab bar that a page draws itself in a browser. */
export const cartChangeEvent = 'cartchange'

/** Tells all other views that the cart changed. None of them loses its place. */
export function cartChanged(view: View): void {
  if (!view.inApp) dispatchEvent(new Event(cartChangeEvent))
  for (const id of view.list()) {
    if (id === view.id) continue
    for (const [page, event] of listeners) if (id.startsWith(viewId(page))) view.fire(id, event)
  }
}

export interface CartCountOptions {
  /** "" or undefined is the product's own unit. */
  unitId?: string
  /** The customer whom staff order for. */
  customerId?: string
  /** The promotion whose shopping list it is; the cart itself without one. */
  promotionMainId?: string
}

/**
 * Sets how much of a product is in the cart, adding the line when there is none. True when the server has done so;
 * a refusal is shown.
 */
export async function AddOrUpdateCartCount(
  { view, session }: Page,
  productId: string,
  quantity: number | string,
  { unitId = '', customerId = session.customerId, promotionMainId = '' }: CartCountOptions = {},
): Promise<boolean> {
  const reply = await AddOrUpdateCart({
    dbkey: session.dbkey,
    customerId,
    isSet: 1,
    linesJson: [{ pid: productId, count: String(quantity), unitId, customSpecs: '', promotionMainId }],
  })
  if (reply.Result) cartChanged(view)
  else toast(reply.Message || '购物车没有更新，请稍后重试')
  return reply.Result
}

/** How many lines the cart has, or a promotion's shopping list. Undefined when nobody could say. */
export async function Getcartcount(session: Session, promotionMainId = ''): Promise<number | undefined> {
  const who = { mid: session.ParentmanufacturersId ?? '', customerId: session.customerId }
  const reply = await (promotionMainId
    ? ReturnCartPromotionCount({ ...who, promotionMainId })
    : ReturnCartCount(who))
  const count = Number(reply.data ?? 0)
  return reply.failed || Number.isNaN(count) ? undefined : count
}
