import type { CustomerLevel } from '../../src/platform/people.ts'
import type { Product } from './catalogue.ts'

/** What a customer's own prices depend on. */
export interface Terms {
  level?: CustomerLevel
  /** What a member card leaves of a price, in percent. */
  card?: number
}

const part = (price: number, percent = 100): number => Math.round(price * percent) / 100

/** Of one base unit, before promotions, for who has no member card. */
export const usualPrice = ({ price, levelPrices }: Product, { level }: Terms = {}): number =>
  levelPrices?.[level?.IdStr ?? ''] ?? part(price, level?.Discount)

/** Of one base unit, before promotions, with the customer's member card. */
export const memberPrice = (product: Product, terms: Terms): number =>
  part(usualPrice(product, terms), terms.card)
