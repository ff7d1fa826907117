/*
 * Turns the chosen amount into a payment and sends it down one of four paths: the deposit page,
 * the transfer page, business payment, or an online channel. The first two only open a page with
 * the amount. The other two check that the order is still as shown before paying, and end at the
 * paid page or load the order again.
 */
import { viewId } from '@/phone/address.ts'
import { numFixed } from '@/kit/format/decimal.ts'
import { prepareResults, showPaid } from '@/shared/pay/afterPayment.ts'
import { useBusinessPay } from '../business/useBusinessPay.ts'
import type { Payment } from '@/shared/pay/payRefusal.ts'
import type { OnlineWay } from '@/shared/pay/payChannels.ts'
import type { PayWay } from '@/shared/pay/payWays.ts'
import { useOnlinePay, type OnlinePayment } from '@/shared/pay/useOnlinePay.ts'
import { restAfter } from '@/shared/pay/payingTwice.ts'
import type { usePayableOrder } from '@/shared/pay/usePayableOrder.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** Hands an order over to the chosen way of paying. */
export function usePayment(orderid: string, { isAsShown, load }: ReturnType<typeof usePayableOrder>) {
  const { view, session } = usePage()
  const payOnline = useOnlinePay()
  prepareResults(view)
  const { waitFor } = useWaiting()
  const payBusiness = useBusinessPay(async ({ orderId, money, rest }) => {
    await showPaid(view, { orderId, orderPayno: '', ordermony: money, rest })
    // `load` serves as the `closed` callback: when the customer shuts the provider's window, the
    // order is fetched again, since its state may have changed.
    view.close(viewId('my_order'))
  }, load)

  async function payByDeposit({ order, amount, isPartPay }: Payment) {
    // A deposit page that is still open is closed first, so that the amounts passed here are the
    // ones shown.
    view.close(viewId('pay_way_deposit'))
    await view.open('pay_way_deposit', {
      orderid,
      payAmount: numFixed(amount),
      deposit: numFixed(order.deposit),
      isPartPay,
      ...(view.inApp ? { initpayway: false } : { customerId: session.customerId }),
    })
  }

  async function payByApp(way: OnlineWay, payment: OnlinePayment) {
    if (!(await waitFor(isAsShown()))) return
    const outcome = await payOnline(way, payment)
    // An open outcome loads the order again, as the result isn't known yet. A failure opens its
    // own page only in a browser; in the app the customer stays here.
    if (outcome.is === 'paid') {
      const { money: ordermony, rest } = payment
      await showPaid(view, { orderId: orderid, orderPayno: outcome.orderPayno, ordermony, rest })
    } else if (outcome.is === 'open') await load()
    else if (outcome.is === 'failed' && !view.inApp) await view.open('pay_fail')
  }

  return async function pay(way: PayWay, payment: Payment): Promise<void> {
    const { order, isPartPay } = payment
    const money = numFixed(payment.amount)
    const online = {
      orderId: orderid,
      money,
      // Read after the order was asked for once more.
      get paid() {
        // A plain property would fix the value at the tap. The getter is read later, when business
        // payment copies the fields for its note, after `isAsShown` has run.
        return order.paid
      },
      ...restAfter(order, money),
    }
    // Business payment gets `isAsShown` to call itself: awaiting it here would put the opening of
    // its window outside the tap.
    if (way === 'deposit') await payByDeposit(payment)
    else if (way === 'transfer') await view.open('pay_way_transfer', { orderid, money, isPartPay })
    else if (way === 'business') await payBusiness(online, isAsShown)
    else await payByApp(way, online)
  }
}
