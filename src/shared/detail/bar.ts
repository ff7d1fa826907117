import type { ProductDetail } from '@/platform/goods.ts'
import type { Session } from '@/kit/session/session.ts'
import { isFlashSale, offerOf, shoppingListOf } from '@/shared/goodsSpec/offer.ts'

/** A button that buys the product. */
export interface BuyButton {
  does: 'add' | 'buyPackage' | 'reserve' | 'buyNow'
  text: string
}

export interface BuyBar {
  buttons: BuyButton[]
  /** Stands in place of the buttons. */
  closed?: string
}

const add: BuyButton = { does: 'add', text: '加入购物车' }
const addToList: BuyButton = { does: 'add', text: '加入购物清单' }

/** Goods off the shelf: a tap on the button says so. */
export const goneBar: BuyBar = { buttons: [add] }

/** The buttons for a presale order, which takes any goods that aren't sold out. */
export function presellBar(product: ProductDetail | undefined): BuyBar {
  const { closed } = offerOf(product ?? {})
  if (closed === '已售罄') return { buttons: [], closed }
  return { buttons: [{ does: 'add', text: '加入预售单' }] }
}

/** The buttons that buy a product. While it loads, the usual ones hold their place. */
export function buyBar(
  product: ProductDetail | undefined,
  session: Pick<Session, 'TarnelDeliver' | 'hasShoppingLists'> & {
    isStaffOrder?: boolean
    isGuest?: boolean
  },
): BuyBar {
  if (product?.PackageId && !product.IsSalesPresell) {
    return { buttons: [{ does: 'buyPackage', text: '立即购买' }] }
  }
  const offer = offerOf(product ?? {}, session)
  if (offer.closed) return { buttons: [], closed: offer.closed }
  const isForList = !!product && shoppingListOf(product, session) !== ''
  // Guests have no shopping list.
  const buttons = offer.add && !(isForList && session.isGuest) ? [isForList ? addToList : add] : []
  if (offer.buyNow) buttons.push({ does: 'buyNow', text: session.TarnelDeliver ? '提交咨询' : '立即购买' })
  if (offer.reserve)
    buttons.push({ does: 'reserve', text: product && isFlashSale(product) ? '立即购买' : '立即预定' })
  return { buttons }
}
