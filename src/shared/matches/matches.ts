import type { ProductDetail } from '@/platform/goods.ts'
import type { MatchProductItem, MatchType } from '@/platform/Product.ts'
import type { Session } from '@/kit/session/session.ts'

/** What is shown of a product's matches. */
export interface ShownMatches {
  type: MatchType
  goods: readonly MatchProductItem[]
}

export const noMatches: ShownMatches = { type: 0, goods: [] }

type Matched = Pick<
  ProductDetail,
  | 'IdStr'
  | 'IsSettingPartMatch'
  | 'IsSettingRecommandMatch'
  | 'IsMultiActivity'
  | 'IsSalesPresell'
  | 'IsAllowPriceName'
  | 'IsOrder'
>

/** The id to load matches by; "" for a product without any, and for one that goes on a promotion's shopping list. */
export const matchedProduct = (product: Matched | undefined): string =>
  product && !product.IsMultiActivity && (product.IsSettingPartMatch || product.IsSettingRecommandMatch)
    ? product.IdStr
    : ''

/** Whether the product can be bought with accessories: only if it can be ordered as usual. */
export const takesAccessories = (product: Matched): boolean =>
  !product.IsSalesPresell && !product.IsAllowPriceName && product.IsOrder

/**
 * The matches to show, as accessories (1) or recommendations (0). Where the list has both, its last entry decides on a
 * product's page, and its first in the spec popup.
 */
export function shownMatches(
  goods: readonly MatchProductItem[],
  { place, allowance }: { place: 'detail' | 'popup'; allowance: boolean },
): ShownMatches {
  const type = (place === 'detail' ? goods.at(-1) : goods[0])?.MatchType === 1 ? 1 : 0
  return type === 1 && !allowance ? noMatches : { type, goods }
}

export interface MatchPrice {
  /** An amount, or the words that stand in place of one. */
  price: number | string
  unit?: string
  /** The name of the member price. */
  label?: string
  /** "预售价" */
  kind?: string
  /** What others pay. */
  struck?: number
}

export function matchPrice(
  goods: Omit<MatchProductItem, 'IdStr' | 'Name' | 'MatchType'>,
  { IsMember, IsMemberCard, MemberPriceName }: Pick<Session, 'IsMember' | 'IsMemberCard' | 'MemberPriceName'>,
): MatchPrice {
  if (goods.IsSalesPresell) {
    const kind = Number(goods.PresellType) === 1 ? '预售价' : '秒杀价'
    return { price: goods.PresellPrice ?? 0, unit: goods.PresellUnitName, kind }
  }
  if (goods.IsAllowPriceName) return { price: goods.PriceName ?? '' }
  const { OldOrderPrice, UnitName: unit } = goods
  return IsMemberCard && IsMember && goods.IsShowMemberPrice
    ? { price: goods.MemberPrice ?? 0, unit, label: MemberPriceName, struck: OldOrderPrice }
    : { price: OldOrderPrice, unit }
}
