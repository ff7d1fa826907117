import { type OrderDetail, unpaid } from '@/platform/order.ts'
import { numSub } from '@/kit/format/decimal.ts'
import { orderTotal } from '@/shared/orders/orderTotal.ts'

/** What an order comes to, at its approved price where it has one. */
export const approvedTotal = (order: OrderDetail): number =>
  Number(order.IsSpecial ? order.NewSumPrice : orderTotal(order))

/**
 * How much of an order is paid; undefined where nobody knows what is due. Nothing is due of a void order, paid or not.
 */
export function paidOf(order: OrderDetail, due: number | undefined): number | undefined {
  if (order.PaymentState === unpaid) return 0
  return due === undefined ? undefined : numSub(approvedTotal(order), due)
}
