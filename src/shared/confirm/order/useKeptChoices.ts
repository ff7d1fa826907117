import { watch } from 'vue'
import type { PointDeductionType } from '@/platform/cart.ts'
import type { CustomerInvoice } from '@/platform/CustomerInvoice.ts'
import { useKeptValue } from '@/shared/list/useKeptValue.ts'

/** What the customer chose for an order that isn't sent yet. */
export interface OrderChoices {
  couponId: string
  pointType: PointDeductionType
  pointValue: string
  projectName: string
  invoice: CustomerInvoice | null
}

/**
 * A page that is loaded again, on the way back from another one in a browser, goes on with what was chosen for the same
 * order. Each order starts with nothing chosen.
 */
export function useKeptChoices(customerId: string, orderId: string) {
  const kept = useKeptValue<{ customerId: string; orderId: string; choices?: OrderChoices }>(
    'choices',
    () => ({ customerId, orderId }),
  )
  const { choices, ...former } = kept.value
  const isSame = former.customerId === customerId && former.orderId === orderId

  /** The id may come after the first choices. */
  function keep(current: () => { orderId: string; choices: OrderChoices }): void {
    watch(current, (value) => (kept.value = { customerId, ...value }))
  }

  return { chosen: isSame ? choices : undefined, keep }
}
