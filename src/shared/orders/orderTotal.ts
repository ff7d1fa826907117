import type { OrderDetail } from '@/platform/order.ts'
import { numCompare, numFixed, numSub, numSum, type Decimal } from '@/kit/format/decimal.ts'

/** A sum that is to be paid: "128.00". Where discounts leave nothing, it is a cent. */
export const atLeastACent = (sum: Decimal): string =>
  numCompare(numFixed(sum), 0) > 0 ? numFixed(sum) : '0.01'

/** What the goods of a placed order come to after all discounts, without the loading fee. */
export function netGoods(order: Partial<OrderDetail>): number {
  const { OldSumPrice, PrivilegePrice, CouponPrice, DistributionPrice, PointDeductionPrice } = order
  return numSub(OldSumPrice, numSum([PrivilegePrice, CouponPrice, DistributionPrice, PointDeductionPrice]))
}

/** What a placed order comes to: "128.00". A price that was approved in its place isn't looked at. */
export function orderTotal(order: Partial<OrderDetail>): string {
  if (order.IsZeroOrder) return '0.01'
  // On a special-price order the new sum is the approved price. On others it holds the loading fee as well.
  if (order.IsSpecial) return numFixed(numSum([netGoods(order), order.LoadingFeePrice]))
  const { CouponPrice, DistributionPrice, PointDeductionPrice } = order
  return numFixed(numSub(order.NewSumPrice, numSum([CouponPrice, DistributionPrice, PointDeductionPrice])))
}
