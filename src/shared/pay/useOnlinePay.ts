import { alert, toast } from '@/phone/dialogs.ts'
import { askOtherApp } from '@/phone/device/otherApps.ts'
import type { Settled } from '@/platform/call.ts'
import { formatMoney } from '@/kit/format/money.ts'
import { tellPageInFront } from '@/kit/page/useShownAgain.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import type { SentPayment } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { fenOf } from './amounts.ts'
import { findSentPayment, forgetSentPayment, keepSentPayment } from './sentPayments.ts'
import { otherApps, payChannels, type OnlineWay } from './payChannels.ts'
import { surroundings } from './payWays.ts'
import { prepareOnlinePay } from './prepareOnlinePay.ts'
import { tellOfPayment } from './tellOfPayment.ts'

export type OnlineOutcome =
  | { is: 'paid'; orderPayno: string }
  | { is: 'failed' }
  /** Given up before any money could move, and the customer knows why; or the page of the other app goes on with it. */
  | { is: 'none' }
  /** Only the platform can say what became of it. */
  | { is: 'open' }

export interface OnlinePayment extends Pick<SentPayment, 'money' | 'paid' | 'rest'> {
  orderId: string
}

/** Pays an order with WeChat Pay or Alipay, or tops up the deposit. */
export function useOnlinePay(pays: '订单' | '预存款' = '订单') {
  const failure = pays === '订单' ? '支付失败' : '充值支付失败'
  const { view, session, side } = usePage()
  const { waitFor } = useWaiting()
  const where = surroundings(view.inApp)

  return async function payOnline(
    way: OnlineWay,
    { orderId, ...payment }: OnlinePayment,
  ): Promise<OnlineOutcome> {
    const { customerId } = session
    const { money } = payment
    const { data, Message } = await waitFor(
      prepareOnlinePay(session, { way, where, isShop: side === 'Shop' }, orderId, fenOf(money)),
    )
    if (!data?.para) {
      toast(Message || failure)
      return { is: 'none' }
    }

    const { para } = data
    const orderinfo = data.orderinfo && JSON.stringify(data.orderinfo)
    /** Each top-up has a note of its own; an order has one in all. */
    const about = pays === '订单' ? orderId : `${orderId}/${Date.now()}`
    const keep = () =>
      keepSentPayment(customerId, about, {
        ...payment,
        ...(orderinfo ? { by: 'client', orderinfo } : { by: 'app' }),
      })
    let sent: SentPayment | undefined

    const channel = payChannels[way][where]
    /** Written down first: the page may be gone before the other app answers. */
    const really =
      channel &&
      (async () => {
        sent = keep()
        if (sent) return channel(para)
        toast('正在确认上次付款的结果，请稍候')
        return undefined
      })
    const app = otherApps[way]
    // A URL opens a real payment page, on the demo platform too. Otherwise the other app is asked to pay.
    const isPaid =
      typeof para === 'string' && really
        ? await really()
        : await askOtherApp({
            app,
            asks: `支付 ${formatMoney(money, '¥')}`,
            outcomes: [
              { label: '支付成功', outcome: true },
              { label: '支付失败', outcome: false },
            ],
            really,
          })
    if (isPaid === undefined || isPaid === 'left') return { is: 'none' }
    if (isPaid === 'open') return { is: 'open' }
    if (!isPaid) {
      if (sent) forgetSentPayment(customerId, about, sent)
      toast(failure)
      return { is: 'failed' }
    }

    // The money has left the customer. Until it is booked, the platform is told again and again.
    sent ??= keep()
    if (!orderinfo) return { is: 'paid', orderPayno: '' }
    const book = () => tellOfPayment(session, orderinfo)
    const booked = await waitFor(book())
    if (booked.failed) void bookLater()
    else await settle(booked)
    return booked.Result || booked.failed
      ? { is: 'paid', orderPayno: booked.ReturnObj?.PaymentNo ?? '' }
      : { is: 'open' }

    async function settle({ Result, Message }: Settled): Promise<void> {
      if (Result) {
        if (sent) forgetSentPayment(customerId, about, sent)
        return tellPageInFront(view)
      }
      const reason = Message && `：${Message}`
      await alert(
        `${app}已付款${formatMoney(money)}，但${pays}没有入账${reason}。请联系商家处理，不要重复付款。`,
      )
    }

    /**
     * Tells the platform of the payment until it answers, also after this page has closed. If the app closes first, the
     * next page that starts does it.
     */
    async function bookLater(): Promise<void> {
      for (let pause = 3000; ; pause = Math.min(2 * pause, 60_000)) {
        await new Promise((resolve) => setTimeout(resolve, pause))
        if (findSentPayment(customerId, about)?.at !== sent?.at) return
        const reply = await book()
        if (!reply.failed) return settle(reply)
      }
    }
  }
}
