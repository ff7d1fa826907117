import { alert, toast } from '@/phone/dialogs.ts'
import { askOtherApp } from '@/phone/device/otherApps.ts'
import { SetOrderOnlinePay, type OnlinePayData } from '@/platform/onlinePay.ts'
import type { Settled } from '@/platform/call.ts'
import { formatMoney } from '@/shared/format/money.ts'
import { useWaiting } from '@/shared/page/useWaiting.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { fenOf } from './amounts.ts'
import { findSentPayment, forgetSentPayment, keepSentPayment } from './sentPayments.ts'
import { otherApps, payChannels, type Channel, type OnlineWay } from './payChannels.ts'
import { surroundings } from './payWays.ts'
import { prepareOnlinePay } from './prepareOnlinePay.ts'

/** "left": nothing was paid, or the payment goes on elsewhere. */
export type OnlineOutcome = { is: 'paid'; orderPayno: string } | { is: 'failed' } | { is: 'left' }

export interface OnlinePayment {
  orderId: string
  /** What is left to pay before it, where that is known. */
  due: number | undefined
  money: string
}

/** Pays an order with WeChat Pay or Alipay, or tops up the deposit. */
export function useOnlinePay(pays: '订单' | '预存款' = '订单') {
  const failure = pays === '订单' ? '支付失败' : '充值支付失败'
  const { view, session, side } = usePage()
  const { waitFor } = useWaiting()
  const where = surroundings(view.inApp)

  return async function payOnline(
    way: OnlineWay,
    { orderId, due, money }: OnlinePayment,
  ): Promise<OnlineOutcome> {
    const { customerId, dbkey } = session
    const { data, Message } = await waitFor(
      prepareOnlinePay(session, { way, where, isShop: side === 'Shop' }, orderId, fenOf(money)),
    )
    if (!data?.para) {
      toast(Message || failure)
      return { is: 'left' }
    }

    const sent = { due, money, orderinfo: data.orderinfo ? JSON.stringify(data.orderinfo) : '' }
    const app = otherApps[way]
    const really = inChannel(payChannels[way][where], data.para, orderId, sent)
    // Its page is there wherever the platform names one.
    const isPage = typeof data.para === 'string' && really !== undefined
    const paid = isPage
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
    if (paid === undefined || paid === 'elsewhere') return { is: 'left' }
    if (!paid) {
      toast(failure)
      return { is: 'failed' }
    }

    // The money has left the customer. Until it is booked, the platform is told again and again.
    keepSentPayment(customerId, orderId, sent)
    if (!sent.orderinfo) return { is: 'paid', orderPayno: '' }
    const book = () => SetOrderOnlinePay({ dbkey, customerId, orderinfo: sent.orderinfo })
    const booked = await waitFor(book())
    if (booked.failed) void bookLater()
    else await settle(booked)
    return booked.Result || booked.failed
      ? { is: 'paid', orderPayno: booked.ReturnObj?.PaymentNo ?? '' }
      : { is: 'left' }

    async function settle({ Result, Message }: Settled): Promise<void> {
      if (Result) return forgetSentPayment(customerId, orderId)
      const reason = Message && `：${Message}`
      await alert(
        `${app}已付款${formatMoney(money)}，但${pays}没有入账${reason}。请联系商家处理，不要重复付款。`,
      )
    }

    /** Goes on when the page has closed. After the app has, the next payment of the same does it. */
    async function bookLater(): Promise<void> {
      for (let pause = 3000; ; pause = Math.min(2 * pause, 60_000)) {
        await new Promise((resolve) => setTimeout(resolve, pause))
        if (findSentPayment(customerId, orderId)?.orderinfo !== sent.orderinfo) return
        const reply = await book()
        if (!reply.failed) return settle(reply)
      }
    }
  }

  /** Written down first: the page may be gone before the other app answers. */
  function inChannel(
    channel: Channel | undefined,
    para: OnlinePayData['para'],
    orderId: string,
    sent: Parameters<typeof keepSentPayment>[2],
  ) {
    if (!channel) return undefined
    return async () => {
      if (!keepSentPayment(session.customerId, orderId, sent)) {
        toast('正在确认上次付款的结果，请稍候')
        return undefined
      }
      const paid = await channel(para)
      if (!paid) forgetSentPayment(session.customerId, orderId)
      return paid
    }
  }
}
