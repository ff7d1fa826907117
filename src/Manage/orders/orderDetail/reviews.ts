import type { OrderStateCode } from '@/platform/order.ts'

const reviewNames: Partial<Record<OrderStateCode, string>> = { 1: '订单审核', 2: '财务审核' }

/** The review that an order waits for, and the one that can be taken back. */
export const reviewOf = (state: OrderStateCode): string | undefined => reviewNames[state]
export const revocableOf = (state: OrderStateCode): string | undefined =>
  state === 2 || state === 3 ? reviewNames[(state - 1) as OrderStateCode] : undefined

/** What the warehouse does next with an order. */
export const releaseOf = (state: OrderStateCode): string | undefined =>
  state === 3 ? '出库' : state === 4 ? '发货' : undefined
