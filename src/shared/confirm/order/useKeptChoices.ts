import { watch } from 'vue'
import { parseRecord } from '@/phone/parseRecord.ts'
import type { PointDeductionType } from '@/platform/cart.ts'
import type { CustomerInvoice } from '@/platform/CustomerInvoice.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { viewStorage } from '@/shared/session/storage.ts'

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
  const { view } = usePage()
  const kept = viewStorage(view.id)

  function read(): OrderChoices | undefined {
    const value = parseRecord<{ orderId: string; choices: OrderChoices }>(kept.get('choices'))
    return orderId && value?.orderId === orderId ? value.choices : undefined
  }

  function keep(current: () => { orderId: string; choices: OrderChoices }): void {
    watch(current, (value) => value.orderId && kept.set('choices', JSON.stringify(value)))
  }

  return { chosen: read(), keep }
}
