import type { DeliveryMethod } from '@/platform/cart.ts'

/** The method that holds until the customer chooses: that of the last order, or the seller's first default. */
export function firstDelivery({ DeliveryMethodList }: DeliveryMethod, orderDeliveryId: string): string {
  const isFirst = ({ IdStr, IsDefault }: DeliveryMethod['DeliveryMethodList'][number]) =>
    orderDeliveryId ? IdStr === orderDeliveryId : IsDefault
  return DeliveryMethodList.find(isFirst)?.IdStr ?? ''
}
