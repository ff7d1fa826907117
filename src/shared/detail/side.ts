import type { Side } from '@/phone/address.ts'

export type BarEntry = 'home' | 'category' | 'service' | 'shop' | 'room' | 'cart' | 'presellList'

/** Pages that show a product for something else than the usual purchase. */
export type DetailKind = 'usual' | 'match' | 'presellOrder'

/** What differs between those who look at a product. */
export interface DetailSide {
  /** Where the foot of the page leads, beside the ways to buy. */
  entries: readonly BarEntry[]
  hasFavourites?: boolean
  /** Pictures can be saved by a long press, where downloads are allowed. */
  savesPictures?: boolean
  /** Products are shared with others. */
  hasSharing?: boolean
  /** Promotions, and what members save. */
  hasPromotions?: boolean
  /** What goes with the goods, or has to be bought with them. */
  hasMatches?: boolean
  /** Other goods stand below, as many as one wants to see. */
  hasGuesses?: boolean
  /** How a sale stands and who takes part in it. */
  hasSales?: boolean
  hasCoupons?: boolean
  /** The bar leads to the parts of the page. */
  hasSections?: boolean
  /** Goods go on the list of a presale order, which is reviewed and not paid. */
  isForPresellOrder?: boolean
}

const customers: DetailSide = {
  entries: ['category', 'service', 'shop', 'room', 'cart'],
  hasFavourites: true,
  hasSharing: true,
  hasGuesses: true,
  savesPictures: true,
  hasPromotions: true,
  hasMatches: true,
  hasSales: true,
  hasCoupons: true,
}
const sides: Record<Side | '', DetailSide> = {
  Client: customers,
  nologin: {
    entries: ['category', 'cart'],
    hasFavourites: true,
    hasSharing: true,
    hasGuesses: true,
    savesPictures: true,
    hasPromotions: true,
    hasSales: true,
  },
  Supplier: { entries: [] },
  '': { entries: [] },
  Shop: {
    entries: ['home', 'room', 'cart'],
    hasSharing: true,
    hasPromotions: true,
    hasSales: true,
    hasCoupons: true,
  },
  Manage: { entries: ['cart'], hasPromotions: true, hasSales: true, hasCoupons: true, hasSections: true },
}
const kinds: Record<Exclude<DetailKind, 'usual'>, DetailSide> = {
  match: {
    entries: ['category', 'service', 'cart'],
    hasSharing: true,
    hasSales: true,
    hasCoupons: true,
    hasSections: true,
  },
  presellOrder: {
    entries: ['presellList'],
    hasFavourites: true,
    savesPictures: true,
    isForPresellOrder: true,
  },
}

export function detailSide(side: Side | '', kind: DetailKind): DetailSide {
  return kind === 'usual' ? sides[side] : kinds[kind]
}
