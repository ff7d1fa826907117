import { ajax } from './call.ts'
import type { AccountListItem } from './accounts.ts'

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

/** The account whose password is being reset, passed from step to step. */
export interface FoundAccount {
  /** The top manufacturer. */
  a_mid: string
  accountid: string
  /** The owner: a manufacturer or dealer. */
  a_affiDataId: string
}

/** The name and the fields are this project's choice. Sends a code to a number that is to be registered. */
export const SendRegisterCode = post<{ ManufacturersId: string; Phone: string }>('SendRegisterCode', {
  anyone: true,
})

/**
 * The name and the fields are this project's choice. Checks the code of a registration. `Account` is missing unless a
 * customer of `affidataId` has this phone already.
 */
export const CheckRegisterCode = post<
  { ManufacturersId: string; affidataId: string; Phone: string; PhoneCode: string },
  { Account?: string }
>('CheckRegisterCode', { anyone: true })

/** The name and the fields are this project's choice. Sends a code to the phone number of an account whose password was forgotten. */
export const SendForgetPwdCode = post<{ Account: string; Phone: string }, FoundAccount>('SendForgetPwdCode', {
  anyone: true,
})

/** The name and the fields are this project's choice. */
export const CheckForgetPwdCode = post<FoundAccount & { Phone: string; PhoneCode: string }>(
  'CheckForgetPwdCode',
  { anyone: true },
)

/** The name and the fields are this project's choice. The code proves whose account it is. */
export const ResetPwdByCode = post<FoundAccount & { Phone: string; PhoneCode: string; Password: string }>(
  'ResetPwdByCode',
  { anyone: true },
)

/** The name and the fields are this project's choice. Changes the password of whoever is logged in. */
export const UpdateAccountPwd = post<{ SystemUserId: string | undefined; Password: string }>(
  'UpdateAccountPwd',
)

/** Logs in on the page that an order's scanned code opens: the code names `ManufacturersId` and `BillId`. */
export const LoginByCode = post<
  {
    Account: string
    Password: string
    /** The password is sent as it was typed. */
    IsEncrypt: false
    ManufacturersId: string
    BillId: string
  },
  { ID: string; DataBaseName: string }
>('LoginByCode', { encoding: 'form', anyone: true })

/** Somebody on the supply side, as they see themselves. */
export interface OwnAccount {
  LinkmanName: string
  Account: string
  Position: string
  LinkmanPhone: string
  Qq: string
  Email: string
  /** "" without an uploaded picture. */
  HeadImgUrl: string
}

/** The name and the fields are this project's choice. The data of the account that is logged in. */
export const GetOwnAccount = get<Record<string, never>, OwnAccount>('GetOwnAccount')

/** The name and the fields are this project's choice. */
export const UpdateOwnAccount = post<Omit<OwnAccount, 'Account' | 'HeadImgUrl'>>('UpdateOwnAccount')
