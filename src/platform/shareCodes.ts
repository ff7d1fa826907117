import { ajaxtimeout, handler } from './call.ts'

/** What a code opens: one of these, or the shop when there is none. */
export interface CodeTarget {
  /** Products, separated by commas. */
  pid?: string
  activityId?: string
  /** A case. */
  lifedecorateid?: string
  /** A banner of the cases. */
  lifeslideshowid?: string
  wholeHouseId?: string
  whPackageId?: string
  /** A member card and one of its rules, joined by "_". */
  memberCardRuleId?: string
}

export interface SmallQRCodeRequest extends CodeTarget {
  mid: string | undefined
  cid: string | undefined
  appId: string
  page: 'pages/share/share'
  /** "" leaves it to the server. */
  width?: ''
  /** The salesman who is credited with what the code brings. */
  staffId?: string
  accountId?: string
  shopId?: 0
  disMemberId?: string
  /** 1: drawn anew. */
  isNew?: 1
  /** 1: made on the supply side. */
  isSupply?: 1
  /** 82 a shop's promotion code, 164 a poster of chosen goods. */
  category?: 82 | 164
}

export interface SmallQRCodeReply {
  /** False, with the reason, when no code was drawn. */
  Result: boolean
  Message?: string
  /** The picture's address. */
  ReturnObj3?: string
}

/** A mini-program code. The server keeps the mini program's secret. */
export const createSmallQRCode = handler<SmallQRCodeRequest, SmallQRCodeReply>('createSmallQRCode', {
  timeout: ajaxtimeout,
  reply: 'record',
})

export interface QRCodeRequest {
  mid: string | undefined
  cid: string | undefined
  staffId: string
  /** "" for a code of the shop. */
  pid: string
  linkman: string
  phone: string
  /** 1 a presale. Shares of several goods say here whether prices show. */
  salesType: 0 | 1
  companyLogoUrl: string
}

export interface QRCodeReply {
  result: boolean
  /** The picture's address. */
  shopQRImgWebUrl?: string
  /** What the code opens. */
  shopShareUrl?: string
}

/** A code that opens the open mall. */
export const createQRCode = handler<QRCodeRequest, QRCodeReply>('createQRCode', {
  timeout: ajaxtimeout,
  reply: 'record',
})
