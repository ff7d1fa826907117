import { ajax } from './call.ts'

const { post } = ajax('Account')

/** The REST login: `Message` is the token. `IsEncrypt` tells that the password comes encrypted. */
export const Login = post<
  { Account: string; Password: string; IsEncrypt: boolean; UserStr: string },
  { ManufacturersId: string }
>('Login', { timeout: 30_000, encoding: 'form' })
