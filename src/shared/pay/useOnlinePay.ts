import { toast } from '@/phone/dialogs.ts'
import { leaveTo } from '@/phone/device/leaveTo.ts'
import { askOtherApp } from '@/phone/device/otherApps.ts'
import { weixinBridge } from '@/phone/device/weixinBridge.ts'
import { GetOrderOnlinePay, SetOrderOnlinePay, type OnlinePayData } from '@/platform/QorvWebService.ts'
import { formatMoney } from '@/shared/format/money.ts'
import { useWaiting } from '@/shared/page/useWaiting.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { fenOf } from './amounts.ts'
import { forgetSentPayment, keepSentPayment } from './sentPayments.ts'
import { surroundings, type Surroundings } from './payWays.ts'

export type OnlineWay = 'alipay' | 'wechat'
/** "left": nothing was paid, or the payment goes on elsewhere. */
export type OnlineOutcome = { is: 'paid'; orderPayno: string } | { is: 'failed' } | { is: 'left' }

export interface OnlinePayment {
  orderId: string
  /** What is left to pay before it. */
  due: number
  money: string
}

/** Pays an order with WeChat Pay or Alipay. */
export function useOnlinePay() {
  const { view, session } = usePage()
  const { waitFor } = useWaiting()
  const where = surroundings(view.inApp)

  return async function payOnline(
    way: OnlineWay,
    { orderId, due, money }: OnlinePayment,
  ): Promise<OnlineOutcome> {
    const { customerId, dbkey } = session
    const prepared = await waitFor(
      GetOrderOnlinePay({
        dbkey,
        customerId,
        orderId,
        money: fenOf(money),
        paymentType: way === 'wechat' ? 3 : 4,
        flagType: view.inApp ? 1 : 0,
      }),
    )
    if (!prepared.ReturnObj) return failed(prepared.Message)

    const { orderinfo, para } = prepared.ReturnObj
    const paid = await askOtherApp({
      app: way === 'wechat' ? '微信' : '支付宝',
      asks: `支付 ${formatMoney(money, '¥')}`,
      outcomes: [
        { label: '支付成功', outcome: true },
        { label: '支付失败', outcome: false },
      ],
      really: channels[way][where]?.bind(undefined, para),
    })
    if (paid === undefined) return { is: 'left' }
    if (!paid) return failed()

    // The money has left the customer. Without an answer the platform is told again before this order is next paid.
    const told = { dbkey, customerId, orderinfo: JSON.stringify(orderinfo) }
    keepSentPayment(customerId, orderId, { due, money, orderinfo: told.orderinfo })
    const booked = await waitFor(SetOrderOnlinePay(told))
    if (!booked.failed) forgetSentPayment(customerId, orderId)
    return { is: 'paid', orderPayno: booked.ReturnObj?.PaymentNo ?? '' }
  }
}

function failed(message = ''): OnlineOutcome {
  toast(message || '支付失败')
  return { is: 'failed' }
}

type Channel = (para: OnlinePayData['para']) => Promise<boolean | undefined>

/** What can really pay, and where. An app from a store has no such service yet. */
const channels: Record<OnlineWay, Partial<Record<Surroundings, Channel>>> = {
  wechat: {
    wechat: (para) =>
      new Promise((resolve) => {
        const bridge = weixinBridge()
        if (!bridge) return resolve(false)
        bridge.invoke('getBrandWCPayRequest', para, ({ err_msg }) => {
          if (err_msg.endsWith(':cancel')) resolve(undefined)
          else resolve(err_msg.endsWith(':ok'))
        })
      }),
  },
  alipay: {
    // Its page leads back here, and the order says then whether it is paid.
    browser: async (para) => (typeof para === 'string' && leaveTo(para) ? undefined : false),
  },
}
