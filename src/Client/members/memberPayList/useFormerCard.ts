import { shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { useReloadWhenRestored, useShownAgain } from '@/kit/page/useShownAgain.ts'
import type { Fate } from '@/shared/pay/sentPayments.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { askBoughtCard, findSentCard } from '../purchase/sentCard.ts'

/** Looks up a former card payment that got no answer, so that nobody pays twice by mistake. */
export function useFormerCard() {
  const { session } = usePage()
  const former = shallowRef<{ paymentNo: string; money: string; fate: Fate }>()

  async function lookUp(): Promise<void> {
    const sent = findSentCard(session)
    if (!sent) {
      // The payment's note is gone: another view or tab has learned what became of it.
      if (former.value?.fate !== 'paid') former.value = undefined
      return
    }
    const { Result, failed } = await askBoughtCard(session, sent.paymentNo)
    const { paymentNo, money } = sent
    // Server errors don't block another payment: the platform may answer so for one that was given up.
    const isUnknown = failed && failed !== 'server'
    former.value = { paymentNo, money, fate: Result ? 'paid' : isUnknown ? 'unknown' : 'unbooked' }
  }
  void lookUp()
  useShownAgain(lookUp)
  useReloadWhenRestored()

  /** Looks again right before a new payment. False if the former one stands in its way, which the customer is told. */
  async function isSettled(): Promise<boolean> {
    const told = former.value?.fate
    await lookUp()
    const fate = former.value?.fate
    if (fate === 'unknown') toast('上次付款的结果还不清楚，请检查网络后重试')
    else if (fate === 'unbooked' && told !== fate) toast('上次的付款没有到账，请先核对')
    else return fate !== 'paid'
    return false
  }

  return { former, lookUp, isSettled }
}
