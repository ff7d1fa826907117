/*
 * Hands the entries to usePayOnce together with the check that may stop them, then shows the
 * success page from what was booked. The page and the rest both use the booked amount, as no sum
 * is passed in here.
 */
import { toast } from '@/phone/dialogs.ts'
import type { PayListEntry } from '@/platform/payment.ts'
import { prepareResults, showPaid } from '@/shared/pay/afterPayment.ts'
import { restAfter } from '@/shared/pay/payingTwice.ts'
import type { usePayableOrder } from '@/shared/pay/usePayableOrder.ts'
import { usePayOnce } from '@/shared/pay/usePayOnce.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** Pays from the deposit under the id that the payment's vouchers hang on, once, and leads on by its outcome. */
export function useVoucherPayment(orderid: string, { order, mayPay }: ReturnType<typeof usePayableOrder>) {
  const { view } = usePage()
  prepareResults(view)
  const { payId, pay: book, isRefused } = usePayOnce('confirmPayid', orderid)

  async function pay(entries: PayListEntry[]): Promise<void> {
    const { booked, Message } = await book(orderid, entries, mayPay)
    // A payment that was not booked ends here, silently if the reply has no message; the caller
    // gets no value either way.
    if (!booked) return void (Message && toast(Message))
    const { PaymentNo: orderPayno, Amount: ordermony } = booked
    const rest = restAfter(order.value, ordermony)
    await showPaid(view, {
      orderId: orderid,
      orderPayno,
      ordermony,
      paytype: 'offline',
      deposit: 'deposit',
      ...rest,
    })
  }

  return { payId, pay, isRefused }
}
