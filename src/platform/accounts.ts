import { webService } from './call.ts'
import type { AccountInfo, AccountTypeCode, CustomerInfo } from './records.ts'

const { get, post } = webService('QorvWebService')
const orders = webService('QorvwebCustomrOrderService')

/** One account behind a phone number. */
export interface AccountListItem {
  Id: string
  Account: string
  Type: AccountTypeCode
  IsMultiLevel: boolean
  ManufacturersName: string
  CompanyName: string
  LogoImgWebUrl: string
  /** The logo's path under the upload root. */
  LoginUrl?: string
  /** 2 is a distributor. The field is this project's choice. */
  DisUserType?: number
}

/** The accounts behind what was typed. `State` true: all belong to one manufacturer. */
export const Loginck = post<
  {
    userName: string
    passWord: string
    mid: string
    islogoBefore: boolean
    isStaff: boolean
    userId: string
  },
  AccountListItem[]
>('Loginck', { timeout: 5000, anyone: true })

export interface LoginReply {
  /** "true" when the login succeeded. A refused login answers little else. */
  scuess: string
  Message?: string
  accountInfo: AccountInfo
  customerInfo: CustomerInfo
  dbName: string
  isAppProductShowMulti: boolean
  MenuPowerInfo?: object
  ManuLogoImgWebUrl2: string
}

export const LoginShop = post<
  { userName: string; passWord: string; isLogin: boolean; appCid: string },
  LoginReply
>('LoginShop', { reply: 'record', timeout: 30_000, anyone: true })

/** `Content` is the address of WeChat's authorisation page. */
export const GetWebPageOauthCodeUrl = post<
  { mid: string; cid: string; redirect_uri: string },
  { Result: boolean; Message: string; Content: string }
>('GetWebPageOauthCodeUrl', { reply: 'record', anyone: true })

export interface WeixAuthorizeReply {
  Result: boolean
  /** 3: the WeChat user is bound to an account of the seller's staff. */
  userType?: number
  userInfo?: string
  role?: string
  /** The account that the WeChat user maps to. Its password is never stored. */
  loginName?: string
  loginPwd?: string
  DisMessage?: string
}

/** Who came back from WeChat's authorisation with this code. */
export const GetWeixAuthorizeInfoByDistribution = post<
  { mid: string; cid: string; code: string; disMemberId: string; flagType: string },
  WeixAuthorizeReply
>('GetWeixAuthorizeInfoByDistribution', { reply: 'record', anyone: true })

/** An account that a WeChat user can be bound to, to get its notices there. */
interface BoundAccount {
  systemUserId: string | undefined
  userType: AccountTypeCode | undefined
  /** 0 app, 1 official account. */
  source: 0 | 1
}

/** Binds a WeChat user to the account. Answers words for the user, or nothing when no authorisation was started. */
export const WeixAuthorizeAfterLogin = post<
  BoundAccount & { mid: string | undefined; cid: string | undefined; code: string }
>('WeixAuthorizeAfterLogin', { reply: 'text' })

type AskedBinding = BoundAccount & {
  dbkey: string
  /** The owner: a manufacturer or dealer. */
  affiDataId: string | undefined
}

/** The name of the WeChat user who is bound to the account; nothing when none is. */
export const JudgWeixinBind = get<AskedBinding>('JudgWeixinBind', { reply: 'text' })

export const UnWeixinBind = get<AskedBinding>('UnWeixinBind', { reply: 'text', done: /^解绑成功$/ })

/** Who an account is, for pages that bind it to WeChat without logging in to it. */
export const LoginForAuthorized = post<
  { userName: string; passWord: string },
  { ManufacturersId: string; ParentId: string; Id: string; DBName: string; Type: AccountTypeCode }
>('LoginForAuthorized', { anyone: true })

/** The fields are this project's choice. A seller's official account at WeChat. */
export const GetWxPublicNumSettings = get<
  { mid: string; cid: string },
  { WeixPublicNum?: { Uin: string }; AllowFollowWxPubNum?: boolean; AllowWeixLogin?: boolean }
>('GetWxPublicNumSettings', { reply: 'record', anyone: true })

/** A customer who registers with a phone number. */
export interface Registration {
  /** The account that recommended the mall; "" without one. */
  recommandId: string
  mid: string
  affidataId: string
  phone: string
  /** The code that proves the number. */
  phoneCode: string
  password: string
  account: string
  linkName: string
  customerName: string
  /** The salesman whose link the customer came by; "" without one. */
  staffId: string
  /** 1 app, 2 mini program, 3 member mall, 4 open mall. */
  source: 1 | 2 | 3 | 4
}

export const SMSRegisterByJson = orders.post<{ paramJson: Registration }>('SMSRegisterByJson', {
  anyone: true,
})
