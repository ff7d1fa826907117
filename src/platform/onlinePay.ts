import { webService } from './call.ts'
import type { CombPayRequest, PayMethodSwitches } from './payment.ts'

const { get, post } = webService('QorvWebService')

export const GetManufacturersIsOpenpay = get<
  { dbkey: string; customerId: string; flagType: 0 | 1; isSupplier: boolean },
  PayMethodSwitches
>('GetManufacturersIsOpenpay', { reply: 'record' })

/** Pays an order. The reply is the text "支付失败", or the JSON text of an `AsmxReply`. */
export const GetCombPay = post<{ paramJson: CombPayRequest }>('GetCombPay', {
  reply: 'text',
  verbatim: true,
})

/** The address that leads on to WeChat's payment, in WeChat's own browser; none where WeChat Pay isn't switched on. */
export const GetWeixinPayPageCode = get<{
  dbkey: string
  orderId: string
  /** In whole fen. */
  total_fee: number
  /** The owner: a manufacturer or dealer. */
  ManufacturersId: string | undefined
  /** Whether WeChat leads back to the open mall. */
  isShop: boolean
}>('GetWeixinPayPageCode', { reply: 'text', verbatim: true })

/** What WeChat needs to pay an order in the app. */
export const GetWxAppPay = get<
  {
    pmid: string | undefined
    mid: string | undefined
    orderId: string
    customerId: string
    /** In whole fen. */
    money: string
  },
  OnlinePayData
>('GetWxAppPay', { reply: 'record', intact: true })

/** The name is this project's choice. What Alipay needs to pay an order. */
export const GetOrderAliPay = post<
  {
    dbkey: string
    customerId: string
    orderId: string
    /** In whole fen. */
    money: number
    /** 1 app, 0 browser. */
    flagType: 0 | 1
    /** As with `GetWeixinPayPageCode`. */
    isShop: boolean
  },
  OnlinePayData
>('GetOrderAliPay', { intact: true })

export interface OnlinePayData {
  /** Goes back to the platform after the payment, as it came. Where there is none, the platform books by itself. */
  orderinfo?: Record<string, unknown>
  /** The other app's parameters, or the address of its payment page. */
  para: Record<string, unknown> | string
}

/** The name is this project's choice. The other app says that an order is paid; the platform asks there, and books it. */
export const SetOrderOnlinePay = post<
  { dbkey: string; customerId: string; /** JSON text. */ orderinfo: string },
  { PaymentNo: string; Amount: number }
>('SetOrderOnlinePay')

/** What Alipay's app needs for a member card, as one signed text. */
export const GetAaliApppay = post<{
  /** In yuan, with two decimals. */
  money: string
  /** The purchase's own id and the price rule's, joined by "_". */
  orderId: string
  dbkey: string
  customerId: string
}>('GetAaliApppay', { reply: 'text', verbatim: true })

/** Books a member card that Alipay's app says is paid. */
export const orderAppPay = post<{
  dbkey: string
  customerId: string
  out_trade_no: string
  total_amount: string
  trade_no: string
  orderId: string
}>('orderAppPay', { reply: 'text', done: /^[同异]步成功$/ })
