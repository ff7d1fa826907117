import type { StaffPrices } from '@/platform/staffOrder.ts'
import { numFixed, numSub, type Decimal } from '@/kit/format/decimal.ts'
import { atLeastACent } from './orderTotal.ts'

/** What staff grant and charge, in a form. */
export interface GrantedPrices extends StaffPrices {
  /**
   * How far the special price lies below the net price of the goods: "111.60", or "" without one. When the goods change,
   * this stays, and the price follows them: `specicalPrice` is what it was when it was granted. The loading fee is no
   * part of it, so another fee changes neither.
   */
  specialDiscount: string
}

/** The discount that a special price means for goods of this net price. */
export const discountBy = (specicalPrice: Decimal, netGoods: Decimal): string =>
  numFixed(numSub(netGoods, specicalPrice))

/** The special price of an order whose goods have this net price; "" when none was granted. */
export const specialPrice = ({ specialDiscount }: Partial<GrantedPrices>, netGoods: Decimal): string =>
  specialDiscount ? atLeastACent(numSub(netGoods, specialDiscount)) : ''

/** The form's prices after staff changed some of those that the page shows. */
export function changePrices(former: GrantedPrices, shown: StaffPrices, netGoods: Decimal): GrantedPrices {
  const { specicalPrice } = shown
  if (specicalPrice === specialPrice(former, netGoods)) {
    return { ...shown, specicalPrice: former.specicalPrice, specialDiscount: former.specialDiscount }
  }
  return { ...shown, specialDiscount: specicalPrice && discountBy(specicalPrice, netGoods) }
}

/** Asked before an order goes for a cent: other goods may have brought its special price down to nothing. */
export const centQuestion = '特批价只有¥0.01，确定按此价格提交吗？'
