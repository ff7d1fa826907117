import type { CustomerLevel } from '../../src/platform/people.ts'
import type { Product } from './catalogue.ts'

/** By what a customer's prices differ from those that are written down. */
export interface Terms {
  level?: CustomerLevel
  /** What a member card leaves of a price, in percent. */
  card?: number
}

const part = (price: number, percent = 100): number => Math.round(price * percent) / 100

/** Of one base unit, before promotions, for who has no member card. */
export const usualPrice = ({ price, levelPrices }: Product, { level }: Terms = {}): number =>
  levelPrices?.[level?.IdStr ?? ''] ?? part(price, level?.Discount)

/** The same with a card. */
export const memberPrice = (product: Product, terms: Terms): number =>
  part(usualPrice(product, terms), terms.card)
