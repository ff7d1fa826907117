import { defineCall, ajaxtimeout, type BareReply } from './call.ts'

/** The pay API answers in lower case. */
export interface PayApiReply {
  result: boolean
  message: string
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
