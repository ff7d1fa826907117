import type { StaffPrices } from '@/platform/staffOrder.ts'
import { numFixed, numSub, type Decimal } from '@/kit/format/decimal.ts'
import { atLeastACent } from './orderTotal.ts'

/** What staff grant and charge, in a form. */
export interface GrantedPrices extends StaffPrices {
  /**
   * How much the special price takes off the order: "111.60", or "" without one. When the goods change, this stays, and
   * the price follows them: `specicalPrice` is what it was when it was granted.
   */
  specialDiscount: string
}

/** The discount that a special price means for an order that costs `usual` without it. */
export const discountBy = (specicalPrice: Decimal, usual: Decimal): string =>
  numFixed(numSub(usual, specicalPrice))

/** The special price of an order that costs `usual` without it; "" when none was granted. */
export const specialPrice = ({ specialDiscount }: Partial<GrantedPrices>, usual: Decimal): string =>
  specialDiscount ? atLeastACent(numSub(usual, specialDiscount)) : ''

/** The form's prices after staff changed some of those that the page shows. */
export function changePrices(former: GrantedPrices, shown: StaffPrices, usual: Decimal): GrantedPrices {
  const { specicalPrice } = shown
  if (specicalPrice === specialPrice(former, usual)) {
    return { ...shown, specicalPrice: former.specicalPrice, specialDiscount: former.specialDiscount }
  }
  return { ...shown, specialDiscount: specicalPrice && discountBy(specicalPrice, usual) }
}

/** Asked before an order goes for a cent: other goods may have brought its special price down to nothing. */
export const centQuestion = '特批价只有¥0.01，确定按此价格提交吗？'
