import type { StaffTerms } from '@/platform/confirmation.ts'
import type { StaffPrices } from '@/platform/staffOrder.ts'
import { numFixed, numSub, type Decimal } from '@/kit/format/decimal.ts'
import { atLeastACent } from './orderTotal.ts'

/** What staff grant and charge, in a form. */
export interface GrantedPrices extends Omit<StaffPrices, 'specicalPrice'> {
  /** The special price for the goods of that time, or "". `pricesFor` says what it is for others. */
  priceWhenGranted: string
  /**
   * How far the special price lies below the net price of the goods: "111.60", or "" without one. When the goods change,
   * this stays, and the price follows them. The loading fee is no part of it, so another fee changes neither.
   */
  specialDiscount: string
}

/** What staff settle about an order that they place, in a form. */
export type GrantedTerms = GrantedPrices & Omit<StaffTerms, keyof StaffPrices>

/** The discount that a special price means for goods of this net price. */
export const discountBy = (price: Decimal, netGoods: Decimal): string => numFixed(numSub(netGoods, price))

/** The special price of an order whose goods have this net price; "" when none was granted. */
export const specialPrice = ({ specialDiscount }: Partial<GrantedPrices>, netGoods: Decimal): string =>
  specialDiscount ? atLeastACent(numSub(netGoods, specialDiscount)) : ''

/** The form with its prices as they are shown and sent, for goods of this net price. */
export function pricesFor<Granted extends GrantedPrices>(granted: Granted, netGoods: Decimal) {
  const { priceWhenGranted: _, specialDiscount: __, ...others } = granted
  return { ...others, specicalPrice: specialPrice(granted, netGoods) }
}

/** The form's prices after staff changed some of those that the page shows. */
export function changePrices(former: GrantedPrices, shown: StaffPrices, netGoods: Decimal): GrantedPrices {
  const { specicalPrice, ...others } = shown
  if (specicalPrice === specialPrice(former, netGoods)) {
    const { priceWhenGranted, specialDiscount } = former
    return { ...others, priceWhenGranted, specialDiscount }
  }
  const specialDiscount = specicalPrice && discountBy(specicalPrice, netGoods)
  return { ...others, priceWhenGranted: specicalPrice, specialDiscount }
}

/** Forms that a former release has kept for this visit call the granted price `specicalPrice`. */
export function renameKeptPrice(form: GrantedPrices & Partial<StaffPrices>): void {
  if (form.specicalPrice === undefined) return
  form.priceWhenGranted = form.specicalPrice
  delete form.specicalPrice
}

/** Asked before an order goes for a cent: other goods may have brought its special price down to nothing. */
export const centQuestion = '特批价只有¥0.01，确定按此价格提交吗？'
