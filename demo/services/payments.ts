/*
 * Takes payments for orders and reports on a customer's money. A combined payment goes straight to
 * `payOrder`; one through WeChat or Alipay takes two requests, as `prepare` checks the amount and
 * remembers it under a payId, and SetOrderOnlinePay later books what was remembered. The
 * `prepared` map lives in memory beside `state`, so a payId is known only to the `servePayments`
 * call that made it. The payment lists share one path: `page` filters through `own` and `fits`,
 * and `record` shapes each row.
 */
import * as Customer from '../../src/platform/customer.ts'
import type { PaymentRecord, PaymentTypeCode } from '../../src/platform/payment.ts'
import {
  GetCombPay,
  GetManufacturersIsOpenpay,
  GetOrderAliPay,
  GetWeixinPayPageCode,
  GetWxAppPay,
  SetOrderOnlinePay,
} from '../../src/platform/QorvWebService.ts'
import {
  GetOrder,
  GetProcessDetail,
  checkOrderRepeat,
} from '../../src/platform/QorvwebCustomrOrderService.ts'
import type { Payment } from '../data/orders.ts'
import { Refusal, type Asked, type Platform, type Sent } from '../platform.ts'
import { customerOf, depositSum, dueOf, findOrder, needOrder } from '../shop/books.ts'
import { depositShares } from '../shop/deposits.ts'
import { bookOnline, earnedPoints, payOrder, payRefusal } from '../shop/payments.ts'
import { moment, onePage } from '../shop/reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'

const typeNames: Record<PaymentTypeCode, string> = {
  1: '线下转账',
  2: '预存款支付',
  3: '微信支付',
  4: '支付宝支付',
  7: '预存款调拨',
}
/**
 * Codes count from 1, so the empty first entry, here and in `kinds`, keeps each name at its own
 * index.
 */
const states = ['', '待确认', '已收款', '已取消', '已作废']
const kinds = ['', '现金充值', '其他充值', '订单付款', '其他付款', '返点', '退款']

/** Paying orders, and what customers read about their money. */
export function servePayments(platform: Platform, state: State): void {
  const { manufacturer, tenant, customer, account } = rights(state)

  platform.serve(
    GetManufacturersIsOpenpay,
    ({ dbkey, customerId }) => ({
      isAppAlPay: true,
      isAppWxPay: true,
      isWebWxPay: true,
      isWebAlPay: true,
      isOffPayment: true,
      isBalancePayment: true,
      isWxBusinessPay: false,
      isPartPay: customer(customerId, tenant(dbkey)).isPartPay,
    }),
    ['dbkey', 'customerId'],
  )

  function orderOf(dbkey: string, id: string) {
    const { Id } = tenant(dbkey)
    const order = findOrder(state, id)
    // An order of another manufacturer is treated just like one that doesn't exist.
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

  platform.serve(Customer.Getdeposit, (_, asked) => {
    const { deposits } = customerOf(state, account(asked).customer?.Id ?? '')
    return { Result: true, BizData: { Deposit: depositSum(deposits), AllowRecharge: true } }
  })

  platform.serve(
    checkOrderRepeat,
    ({ orderId, dbkey }) => {
      const order = orderOf(dbkey, orderId)
      // An empty text means that the order can be paid, which is how `prepare` reads it too.
      const Message = order ? payRefusal(state, order) : '订单不存在'
      return Message
    },
    ['orderId', 'dbkey'],
  )

  platform.serve(
    GetCombPay,
    ({ paramJson }) => {
      // This request answers with JSON text, and a refusal has to fit into it, so it is caught
      // here. Other errors go on as they are.
      try {
        const owner = customer(paramJson.CustomerId, manufacturer(paramJson.ManufacturersId))
        const order = needOrder(state, paramJson.OrderId, owner.Id)
        return JSON.stringify({
          Result: true,
          Message: '支付成功',
          ReturnObj: payOrder(state, order, paramJson),
        })
      } catch (error) {
        if (!(error instanceof Refusal)) throw error
        return JSON.stringify({ Result: false, Message: error.message })
      }
    },
    ['paramJson'],
  )

  /** Payments that other apps were asked for. What the client says of them isn't believed. */
  const prepared = new Map<string, { orderId: string; amount: number; type: 3 | 4 }>()
  function prepare(owner: string, orderId: string, money: string, type: 3 | 4) {
    const order = needOrder(state, orderId, owner)
    const refusal = payRefusal(state, order)
    if (refusal) throw new Refusal(refusal)
    // `money` comes in hundredths: '12345' is 123.45.
    const amount = Number(money) / 100
    const due = dueOf(state, order)
    // Written as a negation so that NaN fails as well: text that isn't a number gives NaN, and a
    // test for `amount <= 0` would let it pass.
    if (!(amount > 0) || amount > due) throw new Refusal('付款金额不正确')
    // With 100 due, paying 60 needs a customer whose isPartPay is set; paying 100 doesn't.
    if (amount < due && !customerOf(state, order.customer).isPartPay) throw new Refusal('付款金额不足')
    const payId = crypto.randomUUID()
    // Nothing is booked yet; that happens when SetOrderOnlinePay names this payId.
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
  // No WeChat stands behind the sample sellers.
  platform.serve(GetWeixinPayPageCode, () => '', ['dbkey', 'orderId', 'total_fee', 'ManufacturersId'])

  platform.serve(
    SetOrderOnlinePay,
    ({ dbkey, customerId, orderinfo }) => {
      // Only the payId is taken from the client's text; order, amount and type come from
      // `prepared`.
      const { payId } = JSON.parse(orderinfo) as { payId: string }
      const payment = prepared.get(payId)
      if (!payment) throw new Refusal('没有这笔支付')
      const order = needOrder(state, payment.orderId, customer(customerId, tenant(dbkey)).Id)
      return { Result: true, ReturnObj: bookOnline(state, order, payment.type, payment.amount, payId) }
    },
    ['dbkey', 'customerId', 'orderinfo'],
  )

  function record(payment: Payment): PaymentRecord {
    const order = state.orders.find(({ id }) => id === payment.order)
    const time = moment(payment.at)
    // Times are cut from one string: the first 16 characters stop at the minute, and characters 0
    // to 3 and 5 to 6 give year and month. A bank account goes along only with an offline
    // transfer, type 1. CheckTime stays empty while the payment is in state 1.
    return {
      IdStr: payment.id,
      PaymentNo: payment.no,
      ProceeState: states[payment.state] ?? '',
      Money: payment.money,
      CreateTime: time,
      CreateTimeStr: time.slice(0, 16),
      YeahMonth: `${time.slice(0, 4)}年${time.slice(5, 7)}月`,
      ProceedsInfoStr: order ? `${kinds[payment.kind]}：${order.no}` : (kinds[payment.kind] ?? ''),
      PaymentType: payment.type,
      PaymentTypeName: typeNames[payment.type],
      PropaymentType: typeNames[payment.type],
      DepositCategoryName:
        customerOf(state, payment.customer).deposits.find(({ id }) => id === payment.deposit)?.name ?? '',
      BankAccountData:
        payment.type === 1
          ? [
              {
                Name: '安禾家居制造有限公司',
                BankName: '萧山农商银行布艺园支行',
                BankAccount: '2010003300000001',
              },
            ]
          : [],
      CheckTime: payment.state === 1 ? '' : time,
      FileCount: 0,
      Remark: payment.remark,
    }
  }

  function own({ customer }: ReturnType<typeof account>, keep: (payment: Payment) => boolean) {
    // The sort runs on the filtered copy, so the shared payment list keeps its order.
    return state.payments
      .filter((one) => one.customer === customer?.Id && keep(one))
      .sort((one, other) => other.at - one.at)
      .map(record)
  }

  type Filter = Sent<Customer.PaymentFilter & { PageIndex: number; PageCount: number }>
  // Empty or zero filters let everything through. The payment's time is cut to the length of
  // EndTime, so a ten-character date includes the whole of that last day.
  const fits = (sent: Filter, payment: Payment) =>
    (!Number(sent.PaymentType) || payment.type === Number(sent.PaymentType)) &&
    (!sent.StartTime || moment(payment.at) >= sent.StartTime) &&
    (!sent.EndTime || moment(payment.at).slice(0, sent.EndTime.length) <= sent.EndTime)
  function page(sent: Filter, asked: Asked, keep: (payment: Payment) => boolean) {
    const rows = own(account(asked), (payment) => fits(sent, payment) && keep(payment))
    // TotalCount is taken before the page is cut out, so it counts all matches.
    return { Result: true, TotalCount: rows.length, BizData: onePage(rows, sent.PageIndex, sent.PageCount) }
  }

  // The journal leaves out what never came to pass.
  platform.serve(
    Customer.GetCustomerPaymentList,
    (sent, asked) =>
      page(
        sent,
        asked,
        ({ kind, state }) => state <= 2 && (!Number(sent.TabIndex) || kind === Number(sent.TabIndex)),
      ),
    ['TabIndex', 'PageIndex', 'PageCount'],
  )
  // Keeps to kinds up to 3 but, unlike the journal, includes cancelled and voided payments, states
  // 3 and 4. An empty State or OrderId leaves that filter off.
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
    ({ ProceedsDataId, dbkey }) => {
      tenant(dbkey)
      const payment = state.payments.find(({ id }) => id === ProceedsDataId)
      return payment ? [record(payment)] : ''
    },
    ['ProceedsDataId', 'dbkey'],
  )

  platform.serve(
    Customer.GetOrderIntegral,
    ({ OrderId }, asked) => {
      // The customer's id comes from the signed-in account, as the request itself names no
      // customer.
      const order = needOrder(state, OrderId, account(asked).customer?.Id)
      return { Result: true, BizData: { Integral: earnedPoints(state, order) } }
    },
    ['OrderId'],
  )
}
