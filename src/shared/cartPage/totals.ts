import { numCompare, numFixed, numMulti, numSub, numSum } from '@/kit/format/decimal.ts'
import { isSelectable, type CartRow } from './rows.ts'

type Counted = Pick<CartRow, 'count' | 'price' | 'isTicked' | 'line'>

export interface CartTotals {
  /** The ticked lines before discounts. */
  OldSumPrice: number
  TotalDiscountPrice: number
  /** The ticked lines after all discounts: "128.00". */
  net: string
  /** The ticked lines after their own discounts, but without those on the whole order. */
  lineSum: number
  /** How many lines are ticked. */
  selectproduct: number
  isAllTicked: boolean
}

const ticked = <Row extends Counted>(rows: readonly Row[]) => rows.filter(({ isTicked }) => isTicked)

/** What promotions take off the prices of the ticked lines themselves. */
export function discountOfLines(rows: readonly Counted[]): number {
  return numSum(ticked(rows).map(({ line, price, count }) => numMulti(numSub(line.OldPrice, price), count)))
}

/** `orderDiscount` is what promotions take off the ticked lines as a whole. */
export function cartTotals(rows: readonly Counted[], orderDiscount: number): CartTotals {
  const chosen = ticked(rows)
  const OldSumPrice = numSum(chosen.map(({ line, count }) => numMulti(line.OldPrice, count)))
  const TotalDiscountPrice = chosen.length ? numSum([discountOfLines(chosen), orderDiscount]) : 0
  const net = numFixed(numSub(OldSumPrice, TotalDiscountPrice))
  const selectable = rows.filter(isSelectable).length
  return {
    OldSumPrice,
    TotalDiscountPrice,
    lineSum: numSum(chosen.map(({ price, count }) => numMulti(price, count))),
    // Goods that cost nothing any more are sold for a cent.
    net: OldSumPrice !== 0 && numCompare(net, 0) <= 0 ? '0.01' : net,
    selectproduct: chosen.length,
    isAllTicked: selectable > 0 && chosen.length === selectable,
  }
}
