import type { SpecSide } from '@/shared/goodsSpec/useProductLoader.ts'

export type BarEntry = 'category' | 'service' | 'shop' | 'cart'

/** What differs between those who look at a product. */
export interface DetailSide extends SpecSide {
  /** Where the foot of the page leads, beside the ways to buy. */
  entries: readonly BarEntry[]
  hasFavourites: boolean
}

/** A customer on the ordering side. */
export const customerSide: DetailSide = {
  entries: ['category', 'service', 'shop', 'cart'],
  hasFavourites: true,
}
