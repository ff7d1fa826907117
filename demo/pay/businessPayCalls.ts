/*
 * Takes a business payment from its check to its booking. The build handler tests the order and
 * the amount, and create expects its result as Entity and answers with the address of the
 * provider's page. That page reports through ProviderPaid, which books the money, and CheckPay
 * tells whether this has happened. The steps share the payments in "made", which lives in memory
 * and not in the state.
 */
import Big from 'big.js'
import { defineCall, type BareReply } from '../../src/platform/call.ts'
import { CreateAppPay, CreateWxH5Pay } from '../../src/platform/payApi.ts'
import * as WxBusinessPay from '../../src/platform/WxBusinessPay.ts'
import { needOrder } from '../orders/books.ts'
import { Refusal, type Asked, type Platform, type Sent } from '../platform.ts'
import { rights } from '../rights.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'
import { amountRefusal, bookOnline, payRefusal } from './paying.ts'
import { providerPath } from './providerPage.ts'

/** The provider's page says that its customer has paid. */
const ProviderPaid = defineCall<{ paymentId: string }, BareReply<string>>({
  name: 'ProviderPaid',
  server: 'pay',
  path: '/provider/paid',
  verb: 'POST',
  encoding: 'form',
  timeout: 20_000,
  reply: 'text',
})

interface Built {
  orderId: string
  /** In whole fen. */
  money: number
}

/** Business pay, with its provider played by a page of the demo platform. */
export function serveBusinessPay(platform: Platform, state: State): void {
  const { account } = rights(state)
  const made = new Map<string, Built & { isPaid: boolean }>()

  const build = ({ OrderId, Money }: { OrderId: string; Money: string }, asked: Asked) => {
    const order = needOrder(state, OrderId, account(asked).customer?.Id)
    const money = Number(Money)
    // Written as a negation so that text which is no number is refused too: NaN > 0 is false, but
    // so is NaN <= 0.
    if (!(money > 0)) throw new Refusal('付款金额不正确')
    // The amount is asked about only if the order itself may be paid. Money is in fen, so 1250 is
    // tested as 12.5.
    const refusal = payRefusal(state, order) || amountRefusal(state, order, Big(money).div(100))
    if (refusal) throw new Refusal(refusal)
    return { Result: true, BizData: { orderId: OrderId, money } satisfies Built }
  }
  platform.serve(WxBusinessPay.GetCreateAppPayData, build, ['OrderId', 'Money'])
  platform.serve(WxBusinessPay.GetCreateH5PayData, build, ['OrderId', 'Money'])

  const create = ({ Entity }: Sent<{ Entity: unknown }>, { token, headers }: Asked) => {
    if (!state.payTokens.has(token)) return { result: false, message: '支付令牌已失效' }
    const built = Entity as unknown as Built
    const paymentId = `WQF${freshId()}`
    made.set(paymentId, { ...built, isPaid: false })
    // The page gets the amount with two decimals: 1250 fen becomes '12.50'.
    const query = new URLSearchParams({ paymentId, money: (built.money / 100).toFixed(2) })
    const url = `http://${headers.host}${providerPath}?${query}`
    return { result: true, message: '', bizData: { paymentId, url } }
  }
  platform.serve(CreateAppPay, create, ['Entity'])
  platform.serve(CreateWxH5Pay, create, ['Entity'])

  platform.serve(
    ProviderPaid,
    ({ paymentId }) => {
      const payment = made.get(paymentId)
      if (!payment) return ''
      bookOnline(state, needOrder(state, payment.orderId), 3, payment.money / 100, paymentId)
      // Set after the booking, so CheckPay does not report a payment whose booking threw.
      payment.isPaid = true
      return 'true'
    },
    ['paymentId'],
  )

  platform.serve(
    WxBusinessPay.CheckPay,
    ({ OrderId, PaymentId }) => {
      const payment = made.get(PaymentId)
      // The payment must belong to the order asked about; being paid is not enough.
      return { Result: payment?.orderId === OrderId && payment.isPaid }
    },
    ['OrderId', 'PaymentId'],
  )
}
