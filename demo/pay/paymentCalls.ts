/*
 * Answers the client's calls for paying orders, top-ups and member cards, and for reading back
 * payments and points. Deposit payments and announced transfers go through GetCombPay in one call.
 * Online payments of orders and top-ups take two: prepare checks the sum and keeps it under a new
 * payId, and bookPrepared books from that entry once WechatPaid or SetOrderOnlinePay names the
 * payId. Both maps live inside servePayments, so a payId is known only to the platform that issued
 * it. The lists at the end filter state.payments and turn what remains into records.
 */
import Big from 'big.js'
import { GetOrder, checkOrderRepeat } from '../../src/platform/order.ts'
import { GetProcessDetail, ReceiptState } from '../../src/platform/payment.ts'
import { defineCall, type BareReply } from '../../src/platform/call.ts'
import * as Customer from '../../src/platform/customer.ts'
import {
  GetCombPay,
  GetManufacturersIsOpenpay,
  GetOrderAliPay,
  GetWeixinPayPageCode,
  GetWxAppPay,
  SetOrderOnlinePay,
} from '../../src/platform/onlinePay.ts'
import { customerOf } from '../customers/customer.ts'
import { earnedPoints, findOrder, needOrder } from '../orders/books.ts'
import { cardOrdered, prepareCard } from '../members/purchases.ts'
import { Refusal, type Asked, type Platform, type Sent } from '../platform.ts'
import { moment, onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { depositShares } from './deposits.ts'
import { amountRefusal, bookOnline, payOrder, payRefusal, type Paid } from './paying.ts'
import { bookTopUp, declareTopUp, topUpPoints, toppedUpBy } from './topUps.ts'
import { paymentRecord, type Payment } from './payment.ts'
import { wechatPath } from './wechatPage.ts'

/** WeChat says that its customer has paid. The reply is where that one goes on. */
const WechatPaid = defineCall<{ payId: string }, BareReply<string>>({
  name: 'WechatPaid',
  server: 'pay',
  path: '/provider/wechat',
  verb: 'POST',
  encoding: 'form',
  timeout: 20_000,
  reply: 'text',
})

/** Paying orders, and what customers read about their money. */
export function servePayments(platform: Platform, state: State): void {
  const { manufacturer, tenant, customer, account, user, mayKnow } = rights(state)

  platform.serve(
    GetManufacturersIsOpenpay,
    ({ dbkey, customerId }) => ({
      isAppAlPay: true,
      isAppWxPay: true,
      isWebWxPay: true,
      isWebAlPay: true,
      isOffPayment: true,
      isBalancePayment: true,
      isWxBusinessPay: customer(customerId, tenant(dbkey)).paysAsBusiness,
      isPartPay: customer(customerId, tenant(dbkey)).isPartPay,
    }),
    ['dbkey', 'customerId'],
  )

  // An order of another manufacturer counts as not found, so callers answer both cases alike.
  function orderOf(dbkey: string, id: string) {
    const { Id } = tenant(dbkey)
    const order = findOrder(state, id)
    return order?.manufacturer === Id ? order : undefined
  }

  platform.serve(
    GetOrder,
    ({ orderId, dbkey }) => {
      const order = orderOf(dbkey, orderId)
      if (!order) return ''
      return { CustomerDepositList: depositShares(state, order) }
    },
    ['orderId', 'dbkey'],
  )

  platform.serve(
    checkOrderRepeat,
    ({ orderId, dbkey }) => {
      const order = orderOf(dbkey, orderId)
      const Message = order ? payRefusal(state, order) : '订单不存在'
      return Message
    },
    ['orderId', 'dbkey'],
  )

  platform.serve(
    GetCombPay,
    ({ paramJson }) => {
      try {
        const { SysUserId, CustomerId, ManufacturersId } = paramJson
        const top = manufacturer(ManufacturersId)
        const owner = customer(CustomerId, SysUserId ? user(SysUserId, top) : top)
        // Compares the customer objects themselves, not their ids. A top-up of someone else
        // therefore goes on to needOrder as if its id were that of an order.
        const isTopUp = toppedUpBy(state, paramJson.OrderId)?.owner === owner
        const ReturnObj = isTopUp
          ? declareTopUp(state, paramJson)
          : payOrder(state, needOrder(state, paramJson.OrderId, owner.Id), paramJson)
        return JSON.stringify({ Result: true, Message: '支付成功', ReturnObj })
      } catch (error) {
        // Only a Refusal becomes a reply that the client can show; other errors pass on unchanged.
        if (!(error instanceof Refusal)) throw error
        return JSON.stringify({ Result: false, Message: error.message })
      }
    },
    ['paramJson'],
  )

  /** Payments that other apps were asked for. What the client says of them isn't believed. */
  const prepared = new Map<string, { orderId: string; amount: number; type: 3 | 4 }>()
  // The side that each WeChat payment began on, by payId; WechatPaid builds its return address
  // from it.
  const sides = new Map<string, 'Shop' | 'Client'>()
  // Checks an online payment and gives the client what it needs to start it. The money comes in
  // hundredths, so "118000" is 1180. Nothing is booked here for an order or a top-up.
  function prepare(owner: string, orderId: string, money: string, type: 3 | 4) {
    const amount = Number(money) / 100
    // Written as a negation so that text that isn't a number, which becomes NaN, is refused too.
    if (!(amount > 0)) throw new Refusal('付款金额不正确')
    const buyer = customerOf(state, owner)
    // Card orders leave here without an entry in prepared; the number from prepareCard identifies
    // them instead of a payId.
    if (cardOrdered(buyer.CompanyId, orderId)) {
      const { no: out_trade_no } = prepareCard(
        state,
        { manufacturer: buyer.CompanyId, customer: owner },
        orderId,
        amount,
        type,
      )
      return { orderinfo: { money: amount, out_trade_no }, para: { prepayid: out_trade_no } }
    }
    // A top-up has no due sum to be measured against, so only orders go through the two refusals.
    if (toppedUpBy(state, orderId)?.owner.Id !== owner) {
      const order = needOrder(state, orderId, owner)
      const refusal = payRefusal(state, order) || amountRefusal(state, order, Big(amount))
      if (refusal) throw new Refusal(refusal)
    }
    // The payId later becomes the payment's sentAs, by which bookOnline recognises an order
    // payment it has already booked.
    const payId = crypto.randomUUID()
    prepared.set(payId, { orderId, amount, type })
    return { orderinfo: { payId, orderId, amount }, para: { payId } }
  }
  platform.serve(
    GetWxAppPay,
    ({ pmid, customerId, orderId, money }) =>
      prepare(customer(customerId, manufacturer(pmid)).Id, orderId, money, 3),
    ['pmid', 'mid', 'customerId', 'orderId', 'money'],
  )
  platform.serve(
    GetOrderAliPay,
    ({ dbkey, customerId, orderId, money }) => ({
      Result: true,
      ReturnObj: prepare(customer(customerId, tenant(dbkey)).Id, orderId, money, 4),
    }),
    ['dbkey', 'customerId', 'orderId', 'money'],
  )
  // Member cards are paid on a page of the client, all else on one of WeChat's.
  platform.serve(
    GetWeixinPayPageCode,
    ({ dbkey, orderId, total_fee, isShop }, { headers }) => {
      const { Id } = tenant(dbkey)
      // This call names no customer, so the one to pay is read from the top-up or the order.
      const owner = toppedUpBy(state, orderId)?.owner.Id ?? orderOf(dbkey, orderId)?.customer
      if (owner) {
        const { payId } = prepare(owner, orderId, total_fee, 3).orderinfo
        sides.set(payId!, isShop === 'true' ? 'Shop' : 'Client')
        const money = (Number(total_fee) / 100).toFixed(2)
        return `http://${headers.host}${wechatPath}?${new URLSearchParams({ payId: payId!, money })}`
      }
      if (!cardOrdered(Id, orderId)) return ''
      const { no } = prepareCard(state, { manufacturer: Id }, orderId, Number(total_fee) / 100, 3)
      // A card's page gets its sum as it was sent, in hundredths, while the WeChat page above gets
      // it in whole units with two decimals.
      const launch = new URLSearchParams({
        jsApiParameters: JSON.stringify({ package: `prepay_id=${no}` }),
        total_fee,
        out_trade_no: no,
      })
      return `http://${headers.host}/Client/weixMenber.html?${launch}`
    },
    ['dbkey', 'orderId', 'total_fee', 'ManufacturersId', 'isShop'],
  )

  // Books what prepare noted, with its order, type and amount. WechatPaid gives no payer;
  // SetOrderOnlinePay does, and then a top-up counts as one only if that customer owns it. The
  // entry stays in the map, so a second notice for an order finds it and gets the same payment
  // back.
  function bookPrepared(payId: string, payer?: string): Paid {
    const payment = prepared.get(payId)
    if (!payment) throw new Refusal('没有这笔支付')
    const { orderId, type, amount } = payment
    const toppedUp = toppedUpBy(state, orderId)?.owner.Id
    return toppedUp && (!payer || toppedUp === payer)
      ? bookTopUp(state, orderId, type, amount, payId)
      : bookOnline(state, needOrder(state, orderId, payer), type, amount, payId)
  }

  // WeChat tells the platform itself, and its customer goes back to the side that the payment began on.
  platform.serve(
    WechatPaid,
    ({ payId }, { headers }) => {
      // Booking comes first: an unknown payId is refused here, before an address is built.
      const { PaymentNo: orderPayno, Amount } = bookPrepared(payId)
      const { orderId = '' } = prepared.get(payId) ?? {}
      const launch = new URLSearchParams({ orderPayno, ordermony: Amount.toFixed(2) })
      const isTopUp = toppedUpBy(state, orderId) !== undefined
      // Only the page for paid orders is told the order; the one for top-ups does without.
      if (!isTopUp) launch.set('orderId', orderId)
      const page = isTopUp ? 'user_topup_result' : 'pay_success'
      return `http://${headers.host}/${sides.get(payId)}/${page}.html?${launch}`
    },
    ['payId'],
  )

  platform.serve(
    SetOrderOnlinePay,
    ({ dbkey, customerId, orderinfo }) => {
      // Of all that the client sends back, just the payId is read; the amount comes from prepared.
      const { payId } = JSON.parse(orderinfo) as { payId: string }
      return { Result: true, ReturnObj: bookPrepared(payId, customer(customerId, tenant(dbkey)).Id) }
    },
    ['dbkey', 'customerId', 'orderinfo'],
  )

  // Newest first. An account without a customer gets an empty list, since no payment has an
  // undefined customer. The filter makes a new array, so sorting leaves state.payments in its
  // order.
  function own({ customer }: ReturnType<typeof account>, keep: (payment: Payment) => boolean) {
    return state.payments
      .filter((one) => one.customer === customer?.Id && keep(one))
      .sort((one, other) => other.at - one.at)
      .map((payment) => paymentRecord(state, payment))
  }

  type Filter = Sent<Customer.PaymentFilter & { PageIndex: number; PageCount: number }>
  // A filter that is empty or 0 lets everything through. Times are compared as text, with the
  // payment's time cut to the length of EndTime: an end of "2024-05-31" still includes a payment
  // from that afternoon.
  const fits = (sent: Filter, payment: Payment) =>
    (!Number(sent.PaymentType) || payment.type === Number(sent.PaymentType)) &&
    (!sent.StartTime || moment(payment.at) >= sent.StartTime) &&
    (!sent.EndTime || moment(payment.at).slice(0, sent.EndTime.length) <= sent.EndTime)
  function page(sent: Filter, asked: Asked, keep: (payment: Payment) => boolean) {
    // All matching rows are gathered before paging, so TotalCount covers every page.
    const rows = own(account(asked), (payment) => fits(sent, payment) && keep(payment))
    return { Result: true, TotalCount: rows.length, BizData: onePage(rows, sent.PageIndex, sent.PageCount) }
  }

  // The journal leaves out what never came to pass.
  platform.serve(
    Customer.GetCustomerPaymentList,
    (sent, asked) =>
      page(
        sent,
        asked,
        ({ kind, state }) =>
          state <= ReceiptState.received && (!Number(sent.TabIndex) || kind === Number(sent.TabIndex)),
      ),
    ['TabIndex', 'PageIndex', 'PageCount'],
  )
  // Keeps top-ups and order payments, which are kinds 1 to 3, and unlike the journal shows
  // cancelled and void ones unless a State is asked for.
  platform.serve(
    Customer.GetCustomerProceedsList,
    (sent, asked) =>
      page(
        sent,
        asked,
        (payment) =>
          payment.kind <= 3 &&
          (!Number(sent.State) || payment.state === Number(sent.State)) &&
          (!sent.OrderId || payment.order === sent.OrderId),
      ),
    ['PageIndex', 'PageCount'],
  )

  platform.serve(
    GetProcessDetail,
    ({ ProceedsDataId, dbkey }, asked) => {
      const payment = state.payments.find(({ id }) => id === ProceedsDataId)
      // A payment that doesn't exist and one that the account may not know get the same empty
      // answer.
      if (!payment || !mayKnow(asked, payment.customer)) return ''
      customer(payment.customer, tenant(dbkey))
      return [paymentRecord(state, payment)]
    },
    ['ProceedsDataId', 'dbkey'],
  )

  platform.serve(
    Customer.GetOrderIntegral,
    ({ OrderId }, asked) => {
      const own = account(asked).customer?.Id
      // OrderId may also be the number of one of the customer's payments, so these are searched
      // before the orders. One not yet received shows 0 points.
      const topUp = state.payments.find(({ no, customer }) => no === OrderId && customer === own)
      if (topUp)
        return {
          Result: true,
          BizData: { Integral: topUp.state === ReceiptState.received ? topUpPoints(topUp.money) : 0 },
        }
      const order = needOrder(state, OrderId, own)
      return { Result: true, BizData: { Integral: earnedPoints(state, order) } }
    },
    ['OrderId'],
  )
}
