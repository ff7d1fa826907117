import { computed, shallowRef, watch, type Ref } from 'vue'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import { fenAsYuan, fenOf } from '@/shared/pay/amounts.ts'
import {
  proposedAmounts,
  settledAmount,
  payingCategories,
  fenOfAll,
  unlimitedAmount,
  type CategoryPayment,
} from '@/shared/pay/categories.ts'
import type { PayableOrder } from '@/shared/pay/usePayableOrder.ts'

/** How a payment is spread over the customer's deposit categories. */
export function useCategoryAmounts(
  order: Readonly<Ref<PayableOrder | undefined>>,
  payAmount: Readonly<Ref<string>>,
  isPartPay: boolean,
) {
  const payments = shallowRef<CategoryPayment[]>([])
  /** Categories whose amounts were typed and not yet settled. */
  const typed = new Set<string>()
  const unlimited = computed(() => unlimitedAmount(order.value?.shares ?? []))
  const isEditable = computed(() => isPartPay || unlimited.value > 0)

  /** The typed amounts. A reload keeps them, as long as order and balances are the same. */
  const kept = useKeptValue<{ amounts?: string[]; of?: string }>('amounts', () => ({}))
  const keptFor = computed(() => JSON.stringify([order.value?.shares, payAmount.value]))

  watch(order, (now) => {
    typed.clear()
    const categories = payingCategories(now?.shares ?? [])
    const amounts =
      (kept.value.of === keptFor.value && kept.value.amounts) ||
      proposedAmounts(categories, unlimited.value, payAmount.value)
    payments.value = categories.map((category, index) => ({ category, amount: amounts[index] ?? '0' }))
  })

  function type(payment: CategoryPayment, amount: string) {
    typed.add(payment.category.DepositCategoryIdStr)
    change((one) => (one === payment ? { ...one, amount } : one))
  }

  function change(changed: (payment: CategoryPayment) => CategoryPayment) {
    payments.value = payments.value.map(changed)
    kept.value = { amounts: payments.value.map(({ amount }) => amount), of: keptFor.value }
  }

  /** Brings what was typed within its limits, once its field is left. All other amounts stay as they are. */
  function settle() {
    if (!typed.size) return
    change((payment) =>
      typed.has(payment.category.DepositCategoryIdStr)
        ? { ...payment, amount: settledAmount(payment.amount, payment.category, isPartPay) }
        : payment,
    )
    typed.clear()
  }

  const total = computed(() => fenAsYuan(fenOfAll(payments.value)))
  /** Above 0: still to be spread; below 0: too much. In yuan. */
  const missing = computed(() => (fenOf(payAmount.value) - fenOfAll(payments.value)) / 100)

  return { payments, unlimited, isEditable, type, settle, total, missing }
}
