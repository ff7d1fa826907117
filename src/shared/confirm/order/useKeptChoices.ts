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
export function useKeptChoices(orderId: string) {
  const kept = useKeptValue<{ orderId: string; choices?: OrderChoices }>('choices', () => ({ orderId: '' }))
  const { orderId: former, choices } = kept.value

  function keep(current: () => { orderId: string; choices: OrderChoices }): void {
    watch(current, (value) => value.orderId && (kept.value = value))
  }

  return { chosen: orderId && former === orderId ? choices : undefined, keep }
}
