import { shallowRef } from 'vue'
import { useReloadWhenRestored } from '@/kit/page/useShownAgain.ts'
import { findSentTopUps, forgetSentPayment, tellOnce, type Fate } from '@/shared/pay/sentPayments.ts'
import { tellOfPayment, validity } from '@/shared/pay/tellOfPayment.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** Finds out what became of top-ups that were paid in another app, and tells the platform of them again. */
export function useFormerTopUp() {
  const { session } = usePage()
  const { customerId } = session
  const former = shallowRef<{ money: string; fate: Fate }>()

  async function tellAgain() {
    for (const [topUp, sent] of findSentTopUps(customerId)) {
      const { money } = sent
      const told = sent.by === 'client' ? await tellOfPayment(session, sent.orderinfo) : undefined
      if (told?.failed) continue
      // Where WeChat tells the platform itself, only the customer's records say what became of it.
      const fate = told ? (told.Result ? 'paid' : 'unbooked') : 'unknown'
      if (fate !== 'unbooked' || !sent.isTold) former.value = { money, fate }
      // Its money may still be on the way.
      if (fate === 'unbooked' && Date.now() - sent.at < validity) tellOnce(customerId, topUp, sent)
      else forgetSentPayment(customerId, topUp, sent)
    }
  }
  void tellAgain()
  useReloadWhenRestored()
  return { former, tellAgain }
}
