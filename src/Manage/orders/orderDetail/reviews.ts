import { OrderStage, type OrderStateCode } from '@/platform/order.ts'

const reviewNames: Partial<Record<OrderStateCode, string>> = { 1: '订单审核', 2: '财务审核' }

/** The review that an order waits for, and the one that can be taken back. */
export const reviewOf = (state: OrderStateCode): string | undefined => reviewNames[state]
export const revocableOf = (state: OrderStateCode): string | undefined =>
  reviewNames[(state - 1) as OrderStateCode]

/** What the warehouse does next with an order. */
export const releaseOf = (state: OrderStateCode): string | undefined =>
  state === OrderStage.outbound ? '出库' : state === OrderStage.shipment ? '发货' : undefined
