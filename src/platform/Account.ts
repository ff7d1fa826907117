import { ajax } from './call.ts'
import type { AccountListItem } from './QorvWebService.ts'

const { get, post } = ajax('Account')

/** The REST login: `Message` is the token. `IsEncrypt` tells that the password comes encrypted. */
export const Login = post<
  { Account: string; Password: string; IsEncrypt: boolean; UserStr: string },
  { ManufacturersId: string }
>('Login', { timeout: 30_000, encoding: 'form', verbatim: true, anyone: true })

/**
 * The name and the fields are this project's choice. The accounts behind the phone number of whoever asks; other numbers are refused.
 * `State` true: all belong to one manufacturer. A customised build lists those of `registerMid` only.
 */
export const GetAccountList = get<
  { Phone: string; isCustomized: boolean; registerMid: string },
  { State: boolean; List: AccountListItem[] }
>('GetAccountList')
