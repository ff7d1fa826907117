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

const ownerOf = ({ dbkey, customerId }: Session) => ({ dbkey, customerId, promotionMainId: '' })

/** The lines among which `setCartQuantity` looks for a product. */
export const cartLines = ({ session }: Page) => loadCart(ownerOf(session), session.isStaffOrder)

/**
 * Sets how much of a product without specifications is in the cart, adding the line when there is none. True when the
 * server has done so; a refusal is shown. With `known` lines that have the product, a single request does it.
 */
export async function setCartQuantity(
  page: Page,
  { IdStr, UnitName }: Pick<ProductListItem, 'IdStr' | 'UnitName'>,
  quantity: number,
  known?: ReturnType<typeof cartLines>,
): Promise<boolean> {
  const owner = ownerOf(page.session)
  const isIt = (line: CartLine) =>
    line.ProductIdStr === IdStr && !line.IsGift && (!UnitName || line.UnitName === UnitName)
  let cart = await known
  // A line may have been added since.
  if (!cart?.some(isIt)) cart = await cartLines(page)
  const line = cart?.find(isIt)
  const reply =
    cart &&
    (await (line
      ? saveCount(owner, line.IdStr, quantity)
      : addToCart(owner, { pid: IdStr, count: quantity })))
  const isHeld = reply?.Result || (reply?.failed !== undefined && (await isInCart()))
  if (isHeld) cartChanged(page.view)
  else toast(reply?.Message || '购物车没有更新，请稍后重试')
  return isHeld

  /** After a lost answer: whether the cart holds the quantity all the same. */
  async function isInCart(): Promise<boolean> {
    return (await cartLines(page))?.find(isIt)?.Count === quantity
  }
}
