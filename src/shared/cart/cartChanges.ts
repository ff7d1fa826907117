import { viewId } from '@/phone/address.ts'
import { toast } from '@/phone/dialogs.ts'
import type { ViewEvents } from '@/phone/events.ts'
import type { View } from '@/phone/view.ts'
import type { CartLine } from '@/platform/cart.ts'
import type { ProductListItem } from '@/platform/goods.ts'
import type { Session } from '@/shared/session/session.ts'
import { addToCart, loadCart, saveCount } from './cartCalls.ts'

interface Page {
  view: View
  session: Session
}

/** Which pages show something of the cart, and how they are told that it changed. */
const listeners: [
  page: string,
  event: keyof ViewEvents &
    (
      | 'AgainCartCount'
      | 'reloadProductList'
      | 'refCartNumber'
      | 'updateCart'
      | 'againorprode'
      | 'againprocartip'
    ),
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
  ['custorOders', 'reloadProductList'],
  ['productDetails', 'againprocartip'],
  ['goodsPromotion', 'againorprode'],
  ['goodsPromotion', 'AgainCartCount'],
  ['shoppingCart', 'updateCart'],
  ['proPromotionMain', 'againorprode'],
  ['order_promotion_details', 'againorprode'],
  ['proActivityinfo', 'againorprode'],
  ['proActivityinfo', 'AgainCartCount'],
  ['order_promotion_details', 'AgainCartCount'],
]

/** Heard by what a page itself shows of the cart. */
export const cartChangeEvent = 'cartchange'

/** Tells all other views that the cart changed. None of them loses its place. */
export function cartChanged(view: View): void {
  dispatchEvent(new Event(cartChangeEvent))
  for (const id of view.list()) {
    if (id === view.id) continue
    for (const [page, event] of listeners) if (id.startsWith(viewId(page))) view.fire(id, event)
  }
}

/**
 * Sets how much of a product without specifications is in the cart, adding the line when there is none. True when the
 * server has done so; a refusal is shown.
 */
export async function AddOrUpdateCartCount(
  { view, session: { dbkey, customerId } }: Page,
  { IdStr, UnitName }: Pick<ProductListItem, 'IdStr' | 'UnitName'>,
  quantity: number,
): Promise<boolean> {
  const owner = { dbkey, customerId, promotionMainId: '' }
  const isIt = (line: CartLine) =>
    line.ProductIdStr === IdStr && !line.IsGift && (!UnitName || line.UnitName === UnitName)
  const cart = await loadCart(owner)
  const line = cart?.find(isIt)
  const reply =
    cart &&
    (await (line
      ? saveCount(owner, line.IdStr, quantity)
      : addToCart(owner, { pid: IdStr, count: quantity })))
  const isHeld = reply?.Result || (reply?.failed !== undefined && (await isInCart()))
  if (isHeld) cartChanged(view)
  else toast(reply?.Message || '购物车没有更新，请稍后重试')
  return isHeld

  /** What had no answer may have been carried out all the same. */
  async function isInCart(): Promise<boolean> {
    return (await loadCart(owner))?.find(isIt)?.Count === quantity
  }
}
