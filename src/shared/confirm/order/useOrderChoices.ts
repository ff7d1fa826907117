import { reactive, watch, type Ref } from 'vue'
import type { PointDeductionType } from '@/platform/confirmation.ts'
import type { CustomerInvoice } from '@/platform/CustomerInvoice.ts'
import { ownPurchase } from '@/shared/cart/purchase.ts'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** What the customer says about a whole order, and spends on it. */
export interface OrderChoices {
  /** When it is to come: "2026-03-09" or "". */
  date: string
  remark: string
  projectName: string
  invoice: CustomerInvoice | null
  /** "" until one was ticked, "0" after it was unticked. */
  couponId: string
  pointType: PointDeductionType
  /** As typed. */
  pointValue: string
}

/**
 * What was chosen for an order that isn't sent yet. A page that is loaded again, on the way back from another one in a
 * browser, goes on with it; the next order starts with nothing chosen.
 */
export function useOrderChoices(orderId: Readonly<Ref<string>>): OrderChoices {
  const { customerId } = usePage().session
  const kept = useKeptValue<{ customerId: string; orderId: string; choices?: OrderChoices }>(
    'choices',
    () => ({ customerId, orderId: orderId.value }),
  )
  const { choices: former, ...whose } = kept.value
  const isSame = whose.customerId === customerId && whose.orderId === orderId.value
  const choices = reactive<OrderChoices>({
    date: ownPurchase.get('DeliveryDate') ?? '',
    remark: ownPurchase.get('DeliveryRemarks') ?? '',
    projectName: '',
    invoice: null,
    couponId: '',
    pointType: 1,
    pointValue: '0',
    ...(isSame && former),
  })
  // The id may come after the first choices.
  watch([choices, orderId], () => {
    kept.value = { customerId, orderId: orderId.value, choices: { ...choices } }
    ownPurchase.set('DeliveryDate', choices.date)
    ownPurchase.set('DeliveryRemarks', choices.remark)
  })
  return choices
}
