import type { SupplierOrderSummary } from '@/platform/SupplierOrder.ts'

// A state that is final stands back. All others wait for somebody, also those that nobody here has heard of.
export const isDone = ({ OrderState }: Pick<SupplierOrderSummary, 'OrderState'>): boolean => OrderState === 3
export const isCollected = ({ PayState }: Pick<SupplierOrderSummary, 'PayState'>): boolean => PayState === 3
export const isDelivered = ({ LogisticsState }: Pick<SupplierOrderSummary, 'LogisticsState'>): boolean =>
  LogisticsState === 7
