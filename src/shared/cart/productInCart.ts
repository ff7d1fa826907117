import { toast } from '@/phone/dialogs.ts'
import type { View } from '@/phone/view.ts'
import type { CartLine } from '@/platform/cart.ts'
import type { ProductListItem } from '@/platform/goods.ts'
import type { Session } from '@/kit/session/session.ts'
import { addToCart, loadCart, saveCount } from './cartCalls.ts'
import { cartChanged } from './cartChanges.ts'

interface Page {
  view: View
  session: Session
}

/**
 * Sets how much of a product without specifications is in the cart, adding the line when there is none. True when the
 * server has done so; a refusal is shown.
 */
export async function setCartQuantity(
  { view, session }: Page,
  { IdStr, UnitName }: Pick<ProductListItem, 'IdStr' | 'UnitName'>,
  quantity: number,
): Promise<boolean> {
  const { dbkey, customerId, isStaffOrder } = session
  const owner = { dbkey, customerId, promotionMainId: '' }
  const isIt = (line: CartLine) =>
    line.ProductIdStr === IdStr && !line.IsGift && (!UnitName || line.UnitName === UnitName)
  const lines = () => loadCart(owner, isStaffOrder)
  const cart = await lines()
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

  /** After a lost answer: whether the cart holds the quantity all the same. */
  async function isInCart(): Promise<boolean> {
    return (await lines())?.find(isIt)?.Count === quantity
  }
}
