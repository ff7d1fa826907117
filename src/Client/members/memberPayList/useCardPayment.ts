/*
 * Takes a member card from the tap on a payment way to the page with its result. After the checks
 * and the purchase id, Alipay inside the app goes one way, with its own result text and a booking
 * call; every other case goes through the shared online payment. Both note the payment number in
 * storage around the payment, so that an unanswered one can be looked up later instead of being
 * paid twice.
 */
import { leaveTo } from '@/phone/device/leaveTo.ts'
import { askOtherApp } from '@/phone/device/otherApps.ts'
import { alert, toast } from '@/phone/dialogs.ts'
import { GetAaliApppay, orderAppPay } from '@/platform/onlinePay.ts'
import { GetOrderId } from '@/platform/confirmation.ts'
import { numCompare, numFixed } from '@/kit/format/decimal.ts'
import { formatMoney } from '@/kit/format/money.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { fenOf } from '@/shared/pay/amounts.ts'
import { otherApps, payChannels, type OnlineWay } from '@/shared/pay/payChannels.ts'
import { surroundings } from '@/shared/pay/payWays.ts'
import { prepareOnlinePay } from '@/shared/pay/prepareOnlinePay.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { forgetSentCard, keepSentCard } from '../purchase/sentCard.ts'
import { playedResult, readAlipayResult } from './alipay.ts'

export interface CardToPay {
  RuleId: string
  /** In yuan. */
  price: string
}

/** Pays a member card with Alipay or WeChat Pay, and shows the result. `lookUp` asks for it if no answer came. */
export function useCardPayment({ RuleId, price }: CardToPay, lookUp: () => Promise<void>) {
  const { view, session } = usePage()
  const { customerId, dbkey } = session
  const { waitFor } = useWaiting()
  const where = surroundings(view.inApp)
  const money = numFixed(price)
  const asks = `支付 ${formatMoney(money, '¥')}`
  view.preload('memberSuccess')

  /** The purchase's id: the same for all tries of this page, so that the platform takes them as one. */
  let made: string | undefined
  async function orderId(): Promise<string | undefined> {
    // Only a received id is kept. After a failed request `made` is still undefined, and the next
    // try asks again.
    made ??= (await GetOrderId({})).data
    // The rule is part of the id: "88" for rule "12" gives "88_12".
    return made && `${made}_${RuleId}`
  }

  // An empty text means that the payment may begin.
  function refusal(): string {
    const { accountInfo, manufacturersId } = session
    if (!accountInfo || !manufacturersId || !customerId || !dbkey) return '登录用户信息失效！'
    return numCompare(price, 0) > 0 ? '' : '支付金额不能为0！'
  }

  async function showBought(paymentNo: string): Promise<void> {
    // In a browser the result takes this page's place; in the app it closes all others itself.
    if (!view.inApp) view.close()
    await view.open('memberSuccess', { paymentNo, topupmoney: money })
  }

  async function payByAlipay(orderId: string): Promise<void> {
    const { data: order, Message } = await waitFor(GetAaliApppay({ money, orderId, dbkey, customerId }))
    if (!order) return alert(Message || '支付失败')
    const answer = await askOtherApp({
      app: otherApps.alipay,
      asks,
      outcomes: [
        { label: '支付成功', outcome: playedResult(order) },
        { label: '支付失败', outcome: '' },
      ],
    })
    // Undefined means that no outcome is known, so nothing is claimed; an empty answer counts as a
    // failed payment.
    if (answer === undefined) return
    if (!answer) return alert('支付失败')
    const trade = readAlipayResult(answer)
    // The money may have gone, so the customer is sent to the purchase records rather than asked
    // to try again.
    if (!trade) return alert('没有读到支付结果。请先查看购买记录，不要重复付款')
    if (trade.msg !== 'Success') return

    const { out_trade_no, total_amount, trade_no } = trade
    // Noted before the booking, because the money is already paid: if the booking gets no answer,
    // the number is still there to ask by.
    keepSentCard(session, out_trade_no, money)
    const booked = await waitFor(
      orderAppPay({ dbkey, customerId, out_trade_no, total_amount, trade_no, orderId }),
    )
    // Without an answer the next page asks what was bought.
    if (booked.Result || booked.failed) return showBought(out_trade_no)
    // The colon belongs to the message, so both are left out when there is none.
    const reason = booked.Message && `：${booked.Message}`
    await alert(`已付款${formatMoney(money)}，尚未开通${reason}。请联系商家处理，不要重复付款。`, {
      title: '已付款，尚未开通',
    })
  }

  async function payOnline(way: OnlineWay, orderId: string): Promise<void> {
    const { data, Message } = await waitFor(prepareOnlinePay(session, { way, where }, orderId, fenOf(money)))
    if (!data?.para) return alert(Message || '发起支付失败')
    if (where === 'wechat') {
      // WeChat leads on to its own page for member cards, `weixMenber`.
      if (typeof data.para !== 'string' || !leaveTo(data.para)) await alert('发起支付失败')
      return
    }
    // Without a number this is "", and no note is made before the other app opens.
    const paymentNo = String(data.orderinfo?.out_trade_no ?? '')
    const channel = payChannels[way][where]
    const paid = await askOtherApp({
      app: otherApps[way],
      asks,
      outcomes: [
        { label: '支付成功', outcome: true },
        { label: '支付失败', outcome: false },
      ],
      really:
        channel &&
        (async () => {
          // The page may be gone before the other app answers.
          const sent = paymentNo ? keepSentCard(session, paymentNo, money) : undefined
          const isDone = await channel(data.para)
          // Only a clear failure removes the note. "left" and "open" count as true here, so the
          // payment can still be looked up.
          if (!isDone && sent) forgetSentCard(session, sent)
          return isDone
        }),
    })
    if (paid === undefined || paid === 'left') return
    // The outcome is still open, so the caller's look-up asks the platform.
    if (paid === 'open') return lookUp()
    if (!paid) return alert('支付失败!')
    // The played outcomes never run `really`, so for them this is the first note.
    keepSentCard(session, paymentNo, money)
    await alert('支付成功!')
    await showBought(paymentNo)
  }

  return async function pay(way: OnlineWay): Promise<void> {
    const refused = refusal()
    if (refused) return toast(refused)
    const id = await waitFor(orderId())
    if (!id) return alert('发起支付失败')
    if (way === 'alipay' && where === 'app') await payByAlipay(id)
    else await payOnline(way, id)
  }
}
