import type { ProductListItem } from '@/platform/goods.ts'
import type { Session } from '@/kit/session/session.ts'

export type CardLayout = 'grid' | 'row' | 'large'

/** Where a card stands, which decides what it says and how goods are put into the cart from it. */
export type CardPlace =
  /** Chosen in a page's decoration: member prices, and goods without specifications are counted on the card. */
  | 'floor'
  /** The same in a shop's own decoration: nobody needs the way into the shop. */
  | 'shopFloor'
  /** Below the floors of a home: sales, and no way into the cart. */
  | 'home'
  /** Lists and categories: the cart button opens the spec popup for all goods. */
  | 'list'
  /** All goods of one shop: like a list, with what has been sold. */
  | 'shop'
  /** Goods that are put on a shopping list, which is done on their own page. */
  | 'shoppingList'
  /** Presales and flash sales: what is left of them and until when. They are reserved on their own page. */
  | 'sale'
  /** Recommendations below a product ("猜你喜欢"). */
  | 'guess'
  /** Goods for a presale order: they go on its list. */
  | 'presellOrder'
  /** Goods of a shared link: what they are and cost, whatever sale or cart they are in. */
  | 'linked'
  /** Goods that a distributor sells by sharing them. */
  | 'promoted'

interface CardParts {
  cart?: 'counted' | 'popup' | 'presellList'
  sale?: boolean
  memberPrices?: boolean
  sales?: boolean
  shop?: boolean
  share?: boolean
  /** Neither marks on the picture nor the price of a sale. */
  plain?: boolean
}

export const cardParts: Record<CardPlace, CardParts> = {
  floor: { cart: 'counted', memberPrices: true, shop: true },
  shopFloor: { cart: 'counted', memberPrices: true },
  home: { sales: true, shop: true },
  list: { cart: 'popup' },
  shop: { cart: 'popup', sales: true },
  shoppingList: {},
  sale: { sale: true },
  guess: { memberPrices: true },
  presellOrder: { cart: 'presellList' },
  linked: { cart: 'popup', plain: true },
  promoted: { cart: 'popup', sales: true, share: true },
}

/** How many specifications there are to choose from; 0 when there is no choice. */
export function specCount({ SpecCount }: Pick<ProductListItem, 'SpecCount'>): number {
  const count = Number(SpecCount ?? 0)
  return count > 1 ? count : 0
}

export interface CardPrice {
  /** An amount, or the words that stand in place of one. */
  price: number | string
  unit?: string
  /** "(秒杀价)" */
  kind?: string
}

export function cardPrice(product: ProductListItem): CardPrice {
  const { IsSalesPresell, PromotionName, PresellPrice, PresellUnitName, UnitName } = product
  if (IsSalesPresell) {
    return {
      price: PresellPrice ?? 0,
      unit: PresellUnitName || UnitName,
      kind: PromotionName && `(${PromotionName}价)`,
    }
  }
  const price = product.IsAllowPriceName ? (product.PriceName ?? '') : product.OldOrderPrice
  return { price, unit: UnitName }
}

export type MemberSession = Pick<Session, 'IsMember' | 'IsMemberCard'>

export type MemberPrice =
  /** A member pays this price in place of the order price. */
  | { for: 'member'; price: number; showsName: boolean }
  /** What anyone else would pay as a member. */
  | { for: 'others'; price: number }

export function memberPrice(
  product: ProductListItem,
  { IsMember, IsMemberCard }: MemberSession,
): MemberPrice | undefined {
  if (!IsMemberCard || !product.IsShowMemberPrice || product.IsSalesPresell) return undefined
  const price = product.MemberPrice ?? 0
  if (IsMember) return { for: 'member', price, showsName: !product.IsAllowPriceName }
  return product.IsAllowPriceName ? undefined : { for: 'others', price }
}

export interface CardBadge {
  text: string
  kind: 'soon' | 'running' | 'over' | 'cart'
}

/** What stands over the picture: how a sale stands, or that the goods are in the cart. */
export function cardBadge(
  product: ProductListItem,
  showsSpecs: boolean,
  basket = '购物车',
): CardBadge | undefined {
  if (product.IsSalesPresell) {
    if (soldShare(product) === 100) return { text: '已售罄', kind: 'over' }
    if (product.PresellState === 1) return { text: '抢购中', kind: 'running' }
    const start = Number(product.PresellType) === 3 ? '开抢' : '开售'
    return { text: `${product.PresellStartTimeStr ?? ''}${start}`, kind: 'soon' }
  }
  if (!product.CartCount || product.CartCount <= 0) return undefined
  const isCounted = showsSpecs && specCount(product) > 0
  return { text: isCounted ? `已选${product.CartCount}种规格` : `已加入${basket}`, kind: 'cart' }
}

/** Whole percent. Only what is sold out says 100. */
export const soldShare = ({ SoldPercent = 0 }: Pick<ProductListItem, 'SoldPercent'>): number =>
  Math.min(100, Math.max(0, Math.floor(SoldPercent)))

/** "12月29日 20:00结束", from "2026-12-29 20:00:00"; "" when nobody knows. */
export function saleEndText({ PresellEndTime }: Pick<ProductListItem, 'PresellEndTime'>): string {
  const [, month, day, time] = /^\d+[-/](\d+)[-/](\d+)[ T](\d+:\d+)/.exec(PresellEndTime ?? '') ?? []
  return month ? `${Number(month)}月${Number(day)}日 ${time}结束` : ''
}
