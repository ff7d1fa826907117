import { sideOf, viewId } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'
import { closeKeyboard } from '@/phone/closeKeyboard.ts'
import { openStep } from '@/shared/steps/steps.ts'

/**
 * Opens the cart, or the shopping list of a promotion, over the page that asks. In the app each time as a view of its
 * own, so that the cart among the tabs keeps its place.
 */
export async function openCart(view: View, promotionMainId = ''): Promise<void> {
  closeKeyboard()
  const fresh = `?t=${Date.now()}`
  if (sideOf(view.page) === 'Manage')
    return openStep(view, 'cart', promotionMainId ? { promotionMainId } : {})
  if (promotionMainId) return view.open('cartList', { promotionMainId }, { id: viewId('cartList', fresh) })
  if (!view.inApp) return openStep(view, 'cart')
  await view.open('shoppingcartSub', undefined, { id: viewId('shoppingcartSubSecond', fresh) })
}
