import { shallowRef } from 'vue'
import { SetOrderOnlinePay } from '@/platform/onlinePay.ts'
import { useEventListener } from '@/shared/page/lasting.ts'
import { findSentTopUps, forgetSentPayment, type Fate } from '@/shared/pay/sentPayments.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** What became of a top-up that was paid elsewhere and not yet booked: the platform is told again. */
export function useFormerTopUp() {
  const { view, session } = usePage()
  const { customerId, dbkey } = session
  const former = shallowRef<{ money: string; fate: Fate }>()

  async function tellAgain() {
    for (const [topUp, { orderinfo, money }] of findSentTopUps(customerId)) {
      const told = orderinfo ? await SetOrderOnlinePay({ dbkey, customerId, orderinfo }) : undefined
      if (told?.failed) continue
      // Where WeChat tells the platform itself, only the customer's records say what became of it.
      const fate = told ? (told.Result ? 'paid' : 'unbooked') : 'unknown'
      former.value = { money, fate }
      forgetSentPayment(customerId, topUp)
    }
  }
  void tellAgain()
  // The browser's back may show the page as it was before the payment.
  useEventListener(window, 'pageshow', (event) => event.persisted && view.reload())
  return former
}
