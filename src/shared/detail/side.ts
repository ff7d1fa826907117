import type { Side } from '@/phone/address.ts'

export type BarEntry = 'category' | 'service' | 'shop' | 'cart'

/** What differs between those who look at a product. */
export interface DetailSide {
  /** Where the foot of the page leads, beside the ways to buy. */
  entries: readonly BarEntry[]
  hasFavourites: boolean
  /** Products are shared with others. */
  hasSharing: boolean
}

const sides: Partial<Record<Side | '', DetailSide>> = {
  Shop: { entries: ['cart'], hasFavourites: false, hasSharing: false },
}
const customers: DetailSide = {
  entries: ['category', 'service', 'shop', 'cart'],
  hasFavourites: true,
  hasSharing: true,
}

export function detailSide(edition: Side | ''): DetailSide {
  return sides[edition] ?? customers
}
