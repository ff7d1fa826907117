/*
 * Takes a payment from the tap to the provider's page: open a window in the app, ask whether
 * paying is still allowed, create the payment, note it as sent, then load its address. In a
 * browser the current page leaves for that address instead. Requests from the provider's window
 * are fired as an event on this view and served by the bridge, whose answers go back through the
 * same window.
 */
import { leaveTo } from '@/phone/device/leaveTo.ts'
import { toast } from '@/phone/dialogs.ts'
import { CreateAppPay, CreateWxH5Pay, type BusinessPayment } from '@/platform/payApi.ts'
import { GetCreateAppPayData, GetCreateH5PayData } from '@/platform/WxBusinessPay.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { fenOf } from '@/shared/pay/amounts.ts'
import { renewPayToken } from '@/kit/session/payToken.ts'
import { keepSentPayment } from '@/shared/pay/sentPayments.ts'
import type { OnlinePayment } from '@/shared/pay/useOnlinePay.ts'
import { servePayPage } from './bridge.ts'
import { useProviderWindow } from './useProviderWindow.ts'

/**
 * Pays an order through Tencent's business payment ("腾讯微企付"). In the app its page stands in a window of its own;
 * `paid` hears when it says that it is done, `closed` when the customer has closed it before.
 */
export function useBusinessPay(paid: (payment: OnlinePayment) => void, closed: () => void) {
  const { view, session } = usePage()
  const { waitFor } = useWaiting()
  // Set once the payment is noted as sent; until then a report of completion closes the window but
  // tells nobody.
  let current: OnlinePayment | undefined
  const provider = useProviderWindow((request) => view.fire(view.id, 'injectJavaScript', request), closed)

  view.on('injectJavaScript', (request) =>
    servePayPage(request, {
      view,
      answer: (answer) => provider.answer(request.callback, answer),
      complete() {
        // Closing first also stops the watch on the window, so `closed` isn't called for a payment
        // that was completed.
        provider.close()
        if (current) paid(current)
      },
    }),
  )

  /** `mayPay` is asked before the payment is made. */
  return async function payBusiness(
    payment: OnlinePayment,
    mayPay: () => Promise<boolean> = async () => true,
  ): Promise<void> {
    // Has to come before the first await, because browsers allow a new window only in the tap
    // itself. Each later way out must therefore close the window again.
    if (view.inApp && !provider.open()) return toast('付款页面没有打开，请允许弹出窗口后重试')
    const created = await waitFor(mayPay().then((may) => (may ? create(payment) : undefined)))
    if (!created || !/^https?:/i.test(created.url)) return provider.close()
    // Collecting the rest reads its getters now, after `mayPay`, so the note holds values as they
    // are at this moment.
    const { orderId, ...sent } = payment
    const note = { ...sent, by: 'provider', paymentId: created.paymentId } as const
    // The note must be kept before the customer reaches the provider's page; when it is refused,
    // that page isn't loaded.
    if (!keepSentPayment(session.customerId, orderId, note)) {
      provider.close()
      return toast('正在确认上次付款的结果，请稍候')
    }
    current = payment
    if (view.inApp) provider.load(created.url)
    else leaveTo(created.url)
  }

  async function create({ orderId, money }: OnlinePayment): Promise<BusinessPayment | undefined> {
    const [build, make] = view.inApp
      ? [GetCreateAppPayData, CreateAppPay]
      : [GetCreateH5PayData, CreateWxH5Pay]
    const built = await build({ OrderId: orderId, Money: fenOf(money) })
    if (!built.Result) return void toast(built.Message || '支付授权失败')
    const { data } = await make({ Entity: built.BizData })
    if (data?.result) return data.bizData
    toast(data ? '微企付获取失败将重新获取' : '支付授权失败')
    // Not awaited: this try ends here, and a renewed token can only help a later one.
    if (data) void renewPayToken(session)
    return undefined
  }
}
