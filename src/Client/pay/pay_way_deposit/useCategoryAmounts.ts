import { computed, shallowRef, watch, type Ref } from 'vue'
import { fenAsYuan, fenOf } from '@/shared/pay/amounts.ts'
import {
  advanceDepositReset,
  changePriceBlur,
  payingCategories,
  totalOf,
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
  const unlimited = computed(() => unlimitedAmount(order.value?.shares ?? []))
  const isEditable = computed(() => isPartPay || unlimited.value > 0)

  watch(order, (now) => {
    const categories = payingCategories(now?.shares ?? [])
    const amounts = advanceDepositReset(categories, unlimited.value, payAmount.value)
    payments.value = categories.map((category, index) => ({ category, amount: amounts[index] ?? '0' }))
  })

  function type(payment: CategoryPayment, amount: string) {
    payments.value = payments.value.map((one) => (one === payment ? { ...one, amount } : one))
  }

  /** Brings what was typed within its limits, once its field is left. */
  function settle() {
    if (!isEditable.value) return
    payments.value = payments.value.map(({ category, amount }) => ({
      category,
      amount: changePriceBlur(amount, category, isPartPay),
    }))
  }

  const total = computed(() => fenAsYuan(totalOf(payments.value)))
  /** Above 0: still to be spread; below 0: too much. In yuan. */
  const missing = computed(() => (fenOf(payAmount.value) - totalOf(payments.value)) / 100)

  return { payments, unlimited, isEditable, type, settle, total, missing }
}
