import type { ProductDetail, ProductUnit } from '@/platform/goods.ts'
import { numDiv, numFixed, numMulti, numRound } from '@/kit/format/decimal.ts'
import type { Session } from '@/kit/session/session.ts'
import { isOnRequest } from '@/shared/product/orderRules.ts'
import { isFlashSaleAhead } from './offer.ts'

export interface ShownPrice {
  /** "春季预售价", or the name of the member price. */
  label: string
  /** An amount, or the words that stand in place of one. */
  price: number | string
  /** "" when the product has no unit name. */
  unit: string
  /** A former price. */
  struck?: number
  /** What the customer would pay as a member. */
  asMember?: number
}

/** "单价:12.80/片", for goods that come in several units. */
export function basePrice({ IsAllUnits, IsAllowPriceName, BasePrice, BaseUnitName }: ProductDetail): string {
  if (!IsAllUnits || IsAllowPriceName) return ''
  return `单价:${numFixed(BasePrice ?? 0)}/${BaseUnitName ?? ''}`
}

type PriceSession = Pick<Session, 'IsMember' | 'IsMemberCard' | 'MemberPriceName'>

/** What one of the chosen unit costs this customer. */
export function shownPrice(
  product: ProductDetail,
  { IsMember, IsMemberCard, MemberPriceName }: PriceSession,
  chosen?: ProductUnit,
): ShownPrice {
  const { IsSalesPresell: isSale, IsAllowPriceName } = product
  const own = product.ProductUnitDataList?.find(({ IdStr }) => IdStr === product.UnitIdStr)
  const isOther = chosen !== undefined && chosen.IdStr !== product.UnitIdStr
  const orderPrice = isOther ? chosen.Price : product.OldOrderPrice
  /** Converts a price to the chosen unit: only the order price comes for each unit. */
  const inUnit = (price = 0) =>
    isOther && own ? numRound(numMulti(price, numDiv(chosen.Price, own.Price))) : price

  const isRunning = isSale === true && Number(product.PresellState) !== 0
  const isAhead = isFlashSaleAhead(product)
  const usual = isSale ? inUnit(product.CusOrderPrice) : orderPrice
  const salePrice = isAhead ? usual : inUnit(product.PresellPrice)
  const price = isSale ? salePrice : isOnRequest(product) ? (product.PriceName ?? '') : orderPrice
  const unit = (isOther ? chosen.Name : product.UnitName) || ''
  const struck = isRunning ? usual : undefined

  if (!IsMemberCard || !product.IsShowMemberPrice) {
    return { label: isSale && !isAhead ? `${product.PromotionName ?? ''}价` : '', price, unit, struck }
  }
  const memberPrice = inUnit(product.MemberPrice)
  if (IsMember) {
    return { label: IsAllowPriceName ? '' : MemberPriceName, price: memberPrice, unit, struck: usual }
  }
  return { label: '', price, unit, struck, asMember: IsAllowPriceName ? undefined : memberPrice }
}

/** The price on the screen, to see whether it has changed since a tap. */
export const priceOf = (
  { product, unit }: { product: ProductDetail | undefined; unit: ProductUnit | undefined },
  session: PriceSession,
) => product && shownPrice(product, session, unit).price
export const priceChanged = '价格已更新，请核对后再提交'
