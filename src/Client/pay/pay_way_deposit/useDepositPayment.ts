/*
 * Takes one payment from the deposit through its stages: an id is awaited, the order is checked
 * again, a note of the payment is stored, and only then does the request go out. The outcome
 * decides what becomes of note and id. Paid or refused ends the id, while failed or unknown leaves
 * it in place.
 */
import { shallowRef } from 'vue'
import { alert, toast } from '@/phone/dialogs.ts'
import type { PayListEntry } from '@/platform/payment.ts'
import { prepareResults, returnToOrders, showPaid } from '@/shared/pay/afterPayment.ts'
import { sendCombPay, type CombPayOutcome } from '@/shared/pay/combPay.ts'
import { restAfter } from '@/shared/pay/payingTwice.ts'
import { forgetSentPayment, keepBooked, keepSentPayment } from '@/shared/pay/sentPayments.ts'
import { endPayments, usePayId } from '@/shared/pay/usePayId.ts'
import type { usePayableOrder } from '@/shared/pay/usePayableOrder.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** Sends a payment from the deposit, once, and leads on by its outcome. */
export function useDepositPayment(
  orderid: string,
  { order, load, mayPay }: ReturnType<typeof usePayableOrder>,
) {
  const { view, session, side } = usePage()
  const { payId } = usePayId('confirmPayid', orderid)
  /** Only the open mall takes vouchers for payments from the deposit. */
  const hasVouchers = side === 'Shop'
  prepareResults(view)
  const isRefused = shallowRef(false)

  async function pay(entries: PayListEntry[], money: string): Promise<void> {
    const id = await payId()
    if (!id) return toast('付款加载信息不完整，请返回上一步，重新选择支付！')
    // The order is read only after mayPay has settled, so the note below gets the paid sum as it
    // stands then.
    if (!(await mayPay()) || !order.value) return
    const payment = { money, paid: order.value.paid, payId: hasVouchers ? id : undefined }
    const sent = keepSentPayment(session.customerId, orderid, { by: 'platform', ...payment })
    // Without a stored note nothing is sent; the order is loaded again instead.
    if (!sent) return load()

    const outcome = await sendCombPay(session, orderid, hasVouchers ? withVouchers(entries, id) : entries)
    // Leaves before the note is booked or forgotten, since the money may have gone.
    if (outcome.is === 'unknown') return sayUnknown()
    if (outcome.is === 'paid') keepBooked(session.customerId, orderid, sent)
    else forgetSentPayment(session.customerId, orderid, sent)
    // The id is not ended here, so another try goes out under the same one.
    if (outcome.is === 'failed') return toast('支付失败')

    endPayments(id)
    isRefused.value = outcome.is === 'refused'
    if (outcome.is === 'refused') toast(outcome.Message)
    else await celebrate(money, outcome)
  }

  async function sayUnknown() {
    await alert('没有收到付款结果，款项可能已经支付。请先查看订单，不要重复付款。', {
      title: '付款结果未知',
      confirm: '查看订单',
    })
    await returnToOrders(view)
  }

  async function celebrate(money: string, outcome: CombPayOutcome & { is: 'paid' }) {
    // An empty or zero amount in the answer falls back to the sum asked for, and the rest is
    // worked out from that same figure.
    await showPaid(view, {
      orderId: orderid,
      orderPayno: outcome.PaymentNo,
      ordermony: outcome.Amount || money,
      paytype: 'offline',
      deposit: 'deposit',
      ...restAfter(order.value, outcome.Amount || money),
    })
  }

  return { pay, isRefused, voucherId: hasVouchers ? payId : undefined }
}

/** Gives the first entry the id of the uploaded vouchers. No other can have it: each is a payment with its own id. */
const withVouchers = ([first, ...others]: PayListEntry[], PayId: string): PayListEntry[] =>
  first ? [{ ...first, PayId }, ...others] : []
