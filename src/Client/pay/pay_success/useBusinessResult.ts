import { shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { GetOrderOneData } from '@/platform/order.ts'
import { CheckPay } from '@/platform/WxBusinessPay.ts'
import { orderDue } from '@/shared/orders/orderDue.ts'
import { checkPrice } from '@/shared/pay/amounts.ts'
import { useBusinessPay } from '../business/useBusinessPay.ts'
import { findSentPayment } from '@/shared/pay/sentPayments.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** Whether a business payment has really been made. Other payments, and those without a known id, count as they came. */
export function useBusinessResult(orderId: string, money: string) {
  const { session } = usePage()
  const { customerId, dbkey } = session
  const isFailed = shallowRef(false)

  /** Asks the provider whether the payment was made. Its note stays until the platform has booked the money. */
  async function isMade(): Promise<boolean | undefined> {
    const sent = orderId ? findSentPayment(customerId, orderId) : undefined
    if (sent?.by !== 'provider') return
    const { Result, failed } = await CheckPay({ OrderId: orderId, PaymentId: sent.paymentId })
    return failed ? undefined : Result
  }

  async function checkPayment(): Promise<void> {
    let made = await isMade()
    // The provider may report a payment a few seconds late.
    for (let time = 0; made === false && !isFailed.value && time < 2; time++) {
      await new Promise((resolve) => setTimeout(resolve, 1500))
      made = await isMade()
    }
    if (made !== undefined) isFailed.value = !made
  }
  void checkPayment()

  /** Checks again before another payment: the first may have come late, or somebody else has paid meanwhile. */
  async function mayPay(): Promise<boolean> {
    await checkPayment()
    if (!isFailed.value) return false
    const order = (await GetOrderOneData({ customerId, orderId, dbkey })).data?.[0]
    const refusal = order
      ? checkPrice(money, await orderDue(session, orderId, order))
      : '获取订单信息失败，请稍后重试'
    if (refusal) toast(refusal)
    return !refusal
  }
  const payBusiness = useBusinessPay(checkPayment, checkPayment)
  function payAgain(): Promise<void> {
    const { paid, rest } = findSentPayment(customerId, orderId) ?? {}
    return payBusiness({ orderId, money, paid, rest }, mayPay)
  }
  return { isFailed, payAgain }
}
