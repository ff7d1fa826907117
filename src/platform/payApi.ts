import { defineCall, ajaxtimeout, type BareReply } from './call.ts'

/** The pay API answers in lower case. */
export interface PayApiReply<Data = unknown> {
  result: boolean
  message: string
  bizData?: Data
}

/** A payment at the provider of business pay, and the page that takes the customer through it. */
export interface BusinessPayment {
  paymentId: string
  url: string
}

/** Signs in to the pay API: `message` is its token. */
export const GetToken = defineCall<
  { Account: string; Password: string; DataBaseName: string },
  BareReply<PayApiReply>
>({
  name: 'GetToken',
  server: 'pay',
  path: '/CommApi/Login/GetToken',
  verb: 'POST',
  encoding: 'json',
  timeout: ajaxtimeout,
  reply: 'record',
  anyone: true,
})

/** `Entity` is what the platform has built for the order, as it came. */
const createPayment = (name: string) =>
  defineCall<{ Entity: unknown }, BareReply<PayApiReply<BusinessPayment>>>({
    name,
    server: 'pay',
    path: `/WxBusinessPay/BusinessPayApi/${name}`,
    verb: 'POST',
    encoding: 'json',
    timeout: ajaxtimeout,
    reply: 'record',
  })

export const CreateAppPay = createPayment('CreateAppPay')
export const CreateWxH5Pay = createPayment('CreateWxH5Pay')
