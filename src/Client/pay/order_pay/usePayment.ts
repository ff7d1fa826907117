import { viewId } from '@/phone/address.ts'
import { numFixed } from '@/shared/format/decimal.ts'
import { prepareResults, showPaid } from '@/shared/pay/afterPayment.ts'
import { useBusinessPay } from '../business/useBusinessPay.ts'
import type { Payment } from '@/shared/pay/payRefusal.ts'
import type { OnlineWay } from '@/shared/pay/payChannels.ts'
import type { PayWay } from '@/shared/pay/payWays.ts'
import { useOnlinePay } from '@/shared/pay/useOnlinePay.ts'
import { restAfter } from '@/shared/pay/payingTwice.ts'
import type { PayableOrder, usePayableOrder } from '@/shared/pay/usePayableOrder.ts'
import { useWaiting } from '@/shared/page/useWaiting.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** Hands an order over to the chosen way of paying. */
export function usePayment(orderid: string, { isAsShown, load }: ReturnType<typeof usePayableOrder>) {
  const { view, session } = usePage()
  const payOnline = useOnlinePay()
  prepareResults(view)
  const { waitFor } = useWaiting()
  /** As it was before the payment that is being made. */
  let paying: PayableOrder | undefined
  const payBusiness = useBusinessPay(async ({ orderId, money }) => {
    await showPaid(view, { orderId, orderPayno: '', ordermony: money, ...restAfter(paying, money) })
    view.close(viewId('my_order'))
  }, load)

  async function payByDeposit({ order, amount, isPartPay }: Payment) {
    view.close(viewId('pay_way_deposit'))
    await view.open('pay_way_deposit', {
      orderid,
      payAmount: numFixed(amount),
      deposit: numFixed(order.deposit),
      isPartPay,
      ...(view.inApp ? { initpayway: false } : { customerId: session.customerId }),
    })
  }

  async function payByApp(way: OnlineWay, { order, amount }: Payment) {
    if (!(await waitFor(isAsShown()))) return
    const money = numFixed(amount)
    const outcome = await payOnline(way, { orderId: orderid, due: order.due, money })
    if (outcome.is === 'paid') {
      const { orderPayno } = outcome
      await showPaid(view, { orderId: orderid, orderPayno, ordermony: money, ...restAfter(order, money) })
    } else if (outcome.is === 'failed' && !view.inApp) await view.open('pay_fail')
  }

  return async function pay(way: PayWay, payment: Payment): Promise<void> {
    const { amount } = payment
    if (way === 'deposit') await payByDeposit(payment)
    else if (way === 'transfer') await view.open('pay_way_transfer', { orderid, money: numFixed(amount) })
    else if (way === 'business') {
      paying = payment.order
      const { due } = paying
      await payBusiness({ orderId: orderid, due, money: numFixed(amount) }, isAsShown)
    } else await payByApp(way, payment)
  }
}
