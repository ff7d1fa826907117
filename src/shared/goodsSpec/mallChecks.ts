import { addFromSecondHome, type addToCart } from '@/shared/cart/cartCalls.ts'
import { isOnRequest, quantityRefusal } from '@/shared/product/orderRules.ts'
import { cartRefusal } from './buyRules.ts'
import type { SpecProduct } from './useSpecProduct.ts'

type Goods = Pick<SpecProduct, 'product' | 'state' | 'chosen'> & {
  choice: Pick<SpecProduct['choice'], 'lacksMaterial'>
}

/** A spec popup with checks of its own before goods go into the cart, and with words of its own. */
interface OwnPopup {
  /** What its buttons say. Where the second has no words, goods are only put into the cart. */
  buttons: readonly [add: string, buy?: string]
  /** Undefined: the usual checks. Otherwise all of `mallRefusal`, but for those named here. */
  leavesOut?: readonly ('hiddenPrice' | 'least' | 'material')[]
  /** Adds by a call of its own. */
  add?: typeof addToCart
}

const both = ['确认', '立即预定'] as const
const popups: Partial<Record<string, OwnPopup>> = {
  'Client/DistributionMoreProductList': { buttons: both, leavesOut: [] },
  // Only adds to the presale order, like the page's own button: there is no "buy now".
  'Client/preSaleGoodsDetails': { buttons: ['加入预售单'] },
  'Shop/DistributionMoreProductList': { buttons: both, leavesOut: ['least'] },
  'Shop/index2': { buttons: ['确认'], leavesOut: ['material'], add: addFromSecondHome },
  'Shop/order_promotion_details': { buttons: ['确认'], leavesOut: ['hiddenPrice'] },
  'Shop/proActivityinfo': { buttons: both, leavesOut: [] },
  'Shop/proPromotionMain': { buttons: both },
}

/** A page's own spec popup. Undefined for the many pages that have the usual one. */
export const ownPopup = (page: string): OwnPopup | undefined => popups[page]

/** Why what is chosen can't go into the cart; undefined when it can. The first reason counts. */
export function mallRefusal(
  { product, state, chosen, choice }: Goods,
  leavesOut: NonNullable<OwnPopup['leavesOut']>,
  showsPrices: boolean,
): string | undefined {
  const asks = (check: (typeof leavesOut)[number]) => !leavesOut.includes(check)
  if (!product || state === 'missing') return '已下架商品不能加入购物车'
  if (asks('hiddenPrice') && !showsPrices && !isOnRequest(product)) return '无价格商品不能加入购物车'
  const limit = quantityRefusal(asks('least') ? chosen : { ...chosen, least: 0 })
  return (
    cartRefusal(product, false) ??
    limit?.message.replace(/:.*/, '') ??
    cartRefusal(product, asks('material') && choice.lacksMaterial)
  )
}
