import { shallowRef } from 'vue'
import { CheckPay } from '@/platform/WxBusinessPay.ts'
import { useBusinessPay } from '../business/useBusinessPay.ts'
import { findSentPayment, forgetSentPayment } from '@/shared/pay/sentPayments.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** Whether a business payment has really been made. Other payments, and those without a known id, count as they came. */
export function useBusinessResult(orderId: string, money: string) {
  const { session } = usePage()
  const { customerId } = session
  const isFailed = shallowRef(false)

  async function checkPayment(): Promise<void> {
    const PaymentId = orderId && findSentPayment(customerId, orderId)?.paymentId
    if (!PaymentId) return
    const { Result, failed } = await CheckPay({ OrderId: orderId, PaymentId })
    if (failed) return
    isFailed.value = !Result
    if (Result) forgetSentPayment(customerId, orderId)
  }
  void checkPayment()

  const GetCreateMpPayData = useBusinessPay(checkPayment, checkPayment)
  const payAgain = () =>
    GetCreateMpPayData({ orderId, due: findSentPayment(customerId, orderId)?.due, money })
  return { isFailed, payAgain }
}
