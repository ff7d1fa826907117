import type { OrderDetail } from '@/platform/order.ts'
import { numFixed, numSub, numSum } from '@/kit/format/decimal.ts'

/** What a placed order comes to: "128.00". A price that was approved in its place isn't looked at. */
export function orderTotal(order: OrderDetail): string {
  if (order.IsZeroOrder) return '0.01'
  // On a special-price order the new sum is the approved price.
  const sum = order.IsSpecial ? numSub(order.OldSumPrice, order.PrivilegePrice) : order.NewSumPrice
  const { CouponPrice, DistributionPrice, PointDeductionPrice } = order
  return numFixed(numSub(sum, numSum([CouponPrice, DistributionPrice, PointDeductionPrice])))
}
