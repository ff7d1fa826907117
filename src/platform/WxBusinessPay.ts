import { ajax } from './call.ts'

const { post } = ajax('WxBusinessPay')

interface OrderPayment {
  OrderId: string
  /** In whole fen. */
  Money: number
}

/** Both calls prepare a payment: their data are passed on to the pay API unchanged. */
export const GetCreateAppPayData = post<OrderPayment, unknown>('GetCreateAppPayData', { intact: true })
export const GetCreateH5PayData = post<OrderPayment, unknown>('GetCreateH5PayData', { intact: true })

/** `Result` is true when the payment has been made. */
export const CheckPay = post<{ OrderId: string; PaymentId: string }>('CheckPay')
