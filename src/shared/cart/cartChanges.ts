import { viewId } from '@/phone/address.ts'
import type { ViewEvents } from '@/phone/events.ts'
import type { View } from '@/phone/view.ts'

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
