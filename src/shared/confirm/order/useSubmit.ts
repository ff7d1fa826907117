import { computed, reactive, shallowRef, toRefs } from 'vue'
import { useLater } from '@/kit/page/useLater.ts'
import type { Confirmation } from './useConfirmation.ts'

/** What the page shows of a tap on "提交订单". */
export interface Asked {
  /** The customer reads the last question. */
  isAsking: boolean
  /** The tip about coupons. */
  isReminding: boolean
  /** All goods show, and with them what is missing. */
  isUnfolded: boolean
}

/** The button "提交订单": one tap at a time. */
export function useSubmit(confirmation: Confirmation, termsKnown?: () => Promise<boolean>) {
  const asked = reactive<Asked>({ isAsking: false, isReminding: false, isUnfolded: false })
  const isRunning = shallowRef(false)
  const click = useLater(
    () => import('./useSubmitClick.ts'),
    ({ useSubmitClick }) => useSubmitClick(confirmation, asked),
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
