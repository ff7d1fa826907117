import { shallowRef } from 'vue'
import type { PayListEntry } from '@/platform/payment.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { sendCombPay } from './combPay.ts'
import { useMoneyOnce, type Booking } from './useMoneyOnce.ts'
import { endPayments, type PayIdKey } from './usePayId.ts'

/**
 * Pays under an id of its own: money that went by bank, and what staff take from a customer's deposit. `about` is the
 * order, or what else the money is for.
 */
export function usePayOnce(key: PayIdKey, about: string) {
  const { session } = usePage()
  const { payId, turn, book } = useMoneyOnce(key, `${session.customerId}/${about}`)
  /** A payment from the deposit was refused: it can't be sent again. */
  const isRefused = shallowRef(false)

  async function send(OrderId: string, entry: PayListEntry): Promise<Booking> {
    const outcome = await sendCombPay(session, OrderId, [entry])
    if (outcome.is === 'unknown') return { Result: false, Message: '', failed: outcome.failed }
    if (outcome.is === 'failed') return { Result: false, Message: '支付失败' }
    if (key === 'confirmPayid') endPayments(String(entry.PayId))
    isRefused.value = key === 'confirmPayid' && outcome.is === 'refused'
    if (outcome.is === 'refused') return { Result: false, Message: outcome.Message }
    const { PaymentNo, Amount } = outcome
    return { Result: true, Message: '', booked: { PaymentNo, Amount: Amount || entry.Money } }
  }

  /** `mayPay` tells the user itself why not; `Message` is empty then. */
  const pay = (OrderId: string, entry: Omit<PayListEntry, 'PayId'>, mayPay = async () => true) =>
    book(entry.Money, async (PayId) =>
      (await mayPay()) ? send(OrderId, { ...entry, PayId }) : { Result: false, Message: '' },
    )

  return { payId, turn, pay, isRefused }
}
