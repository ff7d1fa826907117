import type { DeliveryMethod } from '@/platform/confirmation.ts'

/**
 * The method that holds until another is chosen: the one that was chosen before, or the seller's default. Of several
 * defaults customers get the first and staff the last, as the platform has it.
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
