import { GetOrderListByJson, type OrderDetail, OrderPayment, OrderStage, unpaid } from '@/platform/order.ts'
import type { StaffOrderDetail } from '@/platform/staffOrder.ts'
import { dayOf } from '@/kit/format/date.ts'
import type { Session } from '@/kit/session/session.ts'
import { orderTotal } from './orderTotal.ts'

/**
 * What is left to pay of an order, in yuan; undefined when nobody could say. Sellers get it with the order. Customers
 * do so only while nothing is paid, or all of it; for what is part-paid, or sold at an approved price, the order list
 * has the sum.
 */
export async function orderDue(
  { dbkey, customerId, IsDeliver }: Session,
  orderId: string,
  order: OrderDetail & Partial<Pick<StaffOrderDetail, 'WaitPaymentAmount'>>,
): Promise<number | undefined> {
  if (order.OrderState === OrderStage.void || order.PaymentStateStr === OrderPayment.paid) return 0
  if (order.WaitPaymentAmount !== undefined) return order.WaitPaymentAmount
  const total = Number(orderTotal(order))
  if (order.PaymentState === unpaid && !order.IsSpecial && total > 0) return total
  // With several shops the order list can't be searched by number: the order's day narrows it.
  const day = IsDeliver ? dayOf(order.CreateTime) : ''
  const { data } = await GetOrderListByJson({
    paramJson: {
      dbkey,
      customerId,
      Payment: order.PaymentStateStr,
      StartDate: day && `${day} 00:00`,
      endDate: day && `${day} 23:59`,
      state: 0,
      ChangeOrderState: '0',
      pagesize: 20,
      pageIndex: 1,
      search: IsDeliver ? '' : order.OrderNo,
      isDisplace: false,
      IsDeliver,
    },
  })
  const listed = Array.isArray(data) ? data.find((one) => one.OrderId === orderId) : undefined
  const due = parseFloat(String(listed?.PaidMoney))
  return Number.isFinite(due) ? due : undefined
}
