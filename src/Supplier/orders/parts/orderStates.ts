import type { SupplierOrderSummary } from '@/platform/SupplierOrder.ts'

// Whether the order is completed. All other states, also unknown ones, count as open.
export const isDone = ({ OrderState }: Pick<SupplierOrderSummary, 'OrderState'>): boolean => OrderState === 3
export const isCollected = ({ PayState }: Pick<SupplierOrderSummary, 'PayState'>): boolean => PayState === 3
export const isDelivered = ({ LogisticsState }: Pick<SupplierOrderSummary, 'LogisticsState'>): boolean =>
  LogisticsState === 7
