import { shallowRef } from 'vue'
import { CheckPay } from '@/platform/WxBusinessPay.ts'
import { useBusinessPay } from '../business/useBusinessPay.ts'
import { findSentPayment } from '@/shared/pay/sentPayments.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** Whether a business payment has really been made. Other payments, and those without a known id, count as they came. */
export function useBusinessResult(orderId: string, money: string) {
  const { session } = usePage()
  const { customerId } = session
  const isFailed = shallowRef(false)

  /** Its note stays: only the platform's own sum says that the money has been booked. */
  async function isMade(): Promise<boolean | undefined> {
    const sent = orderId ? findSentPayment(customerId, orderId) : undefined
    if (sent?.by !== 'provider') return
    const { Result, failed } = await CheckPay({ OrderId: orderId, PaymentId: sent.paymentId })
    return failed ? undefined : Result
  }

  async function checkPayment(): Promise<void> {
    let made = await isMade()
    // The provider may be a little late with its word.
    for (let time = 0; made === false && !isFailed.value && time < 2; time++) {
      await new Promise((resolve) => setTimeout(resolve, 1500))
      made = await isMade()
    }
    if (made !== undefined) isFailed.value = !made
  }
  void checkPayment()

  /** Nobody pays twice because the word came later still. */
  async function mayPay(): Promise<boolean> {
    await checkPayment()
    return isFailed.value
  }
  const payBusiness = useBusinessPay(checkPayment, checkPayment)
  function payAgain(): Promise<void> {
    const { paid, rest } = findSentPayment(customerId, orderId) ?? {}
    return payBusiness({ orderId, money, paid, rest }, mayPay)
  }
  return { isFailed, payAgain }
}
