import { computed, reactive, shallowRef, toRefs } from 'vue'
import { useLazyImport } from '@/kit/page/useLazyImport.ts'
import type { Confirmation } from './useConfirmation.ts'

/** What is open on the page after a tap on "提交订单". */
export interface Asked {
  /** The last question before the order is sent is open. */
  isAsking: boolean
  /** The tip about coupons is open. */
  isReminding: boolean
  /** All goods are unfolded, because gifts are still to be chosen. */
  isUnfolded: boolean
}

/** The button "提交订单": one tap at a time. */
export function useSubmitButton(confirmation: Confirmation, termsKnown?: () => Promise<boolean>) {
  const asked = reactive<Asked>({ isAsking: false, isReminding: false, isUnfolded: false })
  const isRunning = shallowRef(false)
  const click = useLazyImport(
    () => import('./useLastQuestions.ts'),
    ({ useLastQuestions }) => useLastQuestions(confirmation, asked),
  )

  async function submit({ withoutCoupon = false } = {}): Promise<void> {
    if (isRunning.value) return
    isRunning.value = true
    try {
      if ((await termsKnown?.()) ?? true) await click(({ startSubmit }) => startSubmit(withoutCoupon))
    } finally {
      isRunning.value = false
    }
  }

  const { isReminding, isUnfolded } = toRefs(asked)
  return { submit, isBusy: computed(() => isRunning.value && !asked.isAsking), isReminding, isUnfolded }
}
