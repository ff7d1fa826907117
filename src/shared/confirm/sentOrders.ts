import { decide } from '@/phone/dialogs.ts'
import type { View } from '@/phone/view.ts'
import { GetOrderOneData } from '@/platform/order.ts'
import { openStep } from '@/shared/steps/steps.ts'
import { orderTotal } from '@/shared/orders/orderTotal.ts'
import { pendingInStorage } from '@/kit/sending/pendingInStorage.ts'
import type { Session } from '@/kit/session/session.ts'

/** An order that the platform has. */
export interface PlacedOrder {
  orderId: string
  orderNo: string
  /** What is to be paid. */
  money: string
}

/**
 * An order whose answer got lost may have been placed all the same. Its id is kept until the customer knows that, beyond
 * the page and the app, so that nobody orders twice.
 */
export const sentOrder = (customerId: string) => pendingInStorage('sentOrders', customerId)

/** The same of goods that are paid with points. */
export const sentExchange = (customerId: string) => sentOrder(`points/${customerId}`)

/** Keeps the note of an order that was placed, until the page of its result removes it: back may be quicker. */
export const keepPlaced = (note: ReturnType<typeof sentOrder>, orderId: string) =>
  note.write(orderId, Date.now())

/** "unknown" while the platform can't be reached, or doesn't say. */
export async function findOrder(
  { dbkey }: Pick<Session, 'dbkey'>,
  customerId: string,
  orderId: string,
): Promise<PlacedOrder | 'missing' | 'unknown'> {
  const { data, Result } = await GetOrderOneData({ customerId, orderId, dbkey })
  if (!Result) return 'unknown'
  const order = data?.[0]
  return order ? { orderId, orderNo: order.OrderNo, money: orderTotal(order) } : 'missing'
}

/** Tells that the former order was placed after all. True when the customer goes on with the new one. */
export async function tellOfFormer(
  view: View,
  { orderId, orderNo }: PlacedOrder,
  goOn: string,
): Promise<boolean> {
  const text = `您上次提交的订单已经成功，订单编号：${orderNo}。现在要提交的是另一笔新订单。`
  const goesOn = await decide(text, { title: '提示', confirm: goOn, cancel: '查看上次订单' })
  if (goesOn === false) void openStep(view, 'order', { orderid: orderId })
  return goesOn === true
}
