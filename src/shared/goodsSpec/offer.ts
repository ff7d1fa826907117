import type { ProductDetail } from '@/platform/goods.ts'
import { formatMoney } from '@/kit/format/money.ts'
import type { Session } from '@/kit/session/session.ts'

/** Which ways to buy a product are open. */
export interface Offer {
  add: boolean
  buyNow: boolean
  /** A running presale or flash sale. */
  reserve: boolean
  /** Stands in place of the buttons. */
  closed: '' | '已售罄' | '活动还未开始'
}

type Sale = Pick<ProductDetail, 'IsSalesPresell' | 'PresellType' | 'PresellState' | 'SoldPercent'>

export const isFlashSale = ({ IsSalesPresell, PresellType }: Sale): boolean =>
  IsSalesPresell === true && Number(PresellType) === 3

/** Whether a flash sale hasn't started yet. Until then its goods are sold as usual. */
export const isFlashSaleAhead = (product: Sale): boolean =>
  isFlashSale(product) && Number(product.PresellState) === 0

/** The ways to buy a product. Staff only put goods into a customer's cart, and order from there. */
export function offerOf(product: Sale, { isStaffOrder }: { isStaffOrder?: boolean } = {}): Offer {
  const offer = saleOffer(product)
  return isStaffOrder ? { ...offer, buyNow: false, reserve: false } : offer
}

function saleOffer(product: Sale): Offer {
  const none: Offer = { add: false, buyNow: false, reserve: false, closed: '' }
  if (!product.IsSalesPresell) return { ...none, add: true, buyNow: true }
  if (product.SoldPercent === 100) return { ...none, closed: '已售罄' }
  if (Number(product.PresellState) !== 0) return { ...none, add: true, reserve: true }
  return isFlashSale(product) ? { ...none, add: true } : { ...none, closed: '活动还未开始' }
}

/** The shopping list by which goods of several promotions are ordered; "" for those that go into the cart. */
export function shoppingListOf(
  product: Pick<ProductDetail, 'IsMultiActivity' | 'PromotionContent'>,
  { hasShoppingLists }: Pick<Session, 'hasShoppingLists'>,
): string {
  return (hasShoppingLists && product.IsMultiActivity && product.PromotionContent?.CartPromotionMainId) || ''
}

/** What a flash sale will bring: "12月24日 10:00  秒杀价 ￥9.90/件". "" for everything else. */
export function saleStartText(product: ProductDetail, showsPrice = true): string {
  if (!isFlashSaleAhead(product)) return ''
  if (!showsPrice) return `${product.PresellStartTimeStr ?? ''}开抢`
  const unit = product.UnitName ? `/${product.UnitName}` : ''
  return `${product.PresellStartTimeStr ?? ''}  秒杀价 ${formatMoney(product.PresellPrice)}${unit}`
}

export interface OrderLimits {
  min: string
  max: string
  /** In a sale with a least quantity, `max` needs an explanation, which `OrderLimit` shows. */
  isExplained: boolean
}

type Limited = Pick<ProductDetail, 'MinOrderCount' | 'MaxOrderCount' | 'IsSalesPresell'>

export function orderLimits(product: Limited, unitName: string): OrderLimits {
  const { MinOrderCount: min = 0, MaxOrderCount: max = 0, IsSalesPresell: isSale } = product
  const minText = min > 0 ? `起订量：${min}${unitName}` : ''
  if (!isSale) return { min: minText, max: max > 0 ? `限订量：${max}${unitName}` : '', isExplained: false }
  const left = `${Math.max(0, max)}${unitName}`
  return { min: minText, max: min > 0 ? `限购量:${left}` : `限购量：${left}`, isExplained: min > 0 }
}
