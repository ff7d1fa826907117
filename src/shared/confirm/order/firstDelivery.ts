import type { DeliveryMethod } from '@/platform/confirmation.ts'

/**
 * The delivery method that is chosen at the start: the former choice, or the seller's default. Of several defaults
 * customers get the first and staff the last, as on the platform.
 */
export function firstDelivery(
  { DeliveryMethodList }: DeliveryMethod,
  orderDeliveryId: string,
  isStaffOrder = false,
): string {
  const isFirst = ({ IdStr, IsDefault }: DeliveryMethod['DeliveryMethodList'][number]) =>
    orderDeliveryId ? IdStr === orderDeliveryId : IsDefault
  const found = isStaffOrder ? DeliveryMethodList.findLast(isFirst) : DeliveryMethodList.find(isFirst)
  return found?.IdStr ?? ''
}
