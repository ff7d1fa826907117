import { ajax, type PagedList, webService } from './call.ts'
import type { Coupon } from './goods.ts'
import type { CustomerIsMember } from './records.ts'

const { get, post } = ajax('MemberCard')
const data = webService('QorvWebService')
const orders = webService('QorvwebCustomrOrderService')

/** What the "mine" page tells of the customer's member card. */
export interface MemberMineInfo {
  IsShow: boolean
  IsMember: boolean
  /** 0 valid, 1 expired. */
  MemberState: number
  CardName?: string
  /** What the card has saved, in yuan. */
  SaveAmount?: number
  CardEndDate?: string
}

export const GetMineInfo = get<Record<string, never>, MemberMineInfo>('GetMineInfo')

/** What a member is told when the home opens. */
export interface MemberPopupInfo {
  IsBirth: boolean
  /** Times the usual points for orders of the day; 0 for none. */
  PointMultipleForBirthday: number
  /** The card expires soon. */
  IsExpired: boolean
  CardName: string
  ExpiredDay: number
}

export const GetMemberPopupInfo = get<Record<string, never>, MemberPopupInfo>('GetMemberPopupInfo')

/** A coupon that comes with a card. */
export type MemberGiftCoupon = Pick<
  Coupon,
  'TypeName' | 'CouponName' | 'MaxQty' | 'NominalValue' | 'Threshold' | 'Discount'
>

/** For how long a card can be bought, and at what price. */
export interface MemberCardRule {
  RuleIdStr: string
  RuleName: string
  Price: number
  OldPrice: number
  IsGiftPoint: boolean
  GiftPointValue: number
  IsGiftCoupon: boolean
  CouponList?: MemberGiftCoupon[]
}

/** What a card gives its members. */
export interface MemberPrivileges {
  /** What is left of all prices: 85 is 8.5折. */
  Discount: number
  IsPointMultiple: boolean
  PointMultiple: number
  IsPointMultipleForBirthday: boolean
  PointMultipleForBirthday: number
}

export interface MemberCard extends MemberPrivileges {
  CardIdStr: string
  CardName: string
  /** Its rules as formatted text. */
  DescriptionWebUrl?: string
  RuleList?: MemberCardRule[]
}

export interface MemberCenterInfo extends Pick<MemberMineInfo, 'IsMember' | 'MemberState'> {
  /** The card that the customer holds. */
  CardIdStr?: string
  CardName?: string
  CardEndDate?: string
  /** The cards on sale. */
  CardList?: MemberCard[]
}

export const GetMemberCenter = get<Record<string, never>, MemberCenterInfo>('GetMemberCenter')

/** The card that a payment bought. Refused while the platform knows of no money for it. */
export const BuyCardResult = get<
  { paymentNo: string },
  { RuleName: string; CardName: string; CardEndDate: string }
>('BuyCardResult')

export const GetMyMember = get<Record<string, never>, MemberCard & { CardEndDate?: string }>('GetMyMember')

export interface MemberBuyRecord {
  IdStr: string
  CreateTimeStr: string
  /** 1 succeeded, any other failed. */
  State: number
  CardName: string
  RuleName: string
  /** How long the card was bought for, in days (`EffectiveType` 0), months (1) or years. */
  EffectiveValue: number
  EffectiveType: number
  Money: number
  /** Only in `BuyRecordInfo`. */
  PaymentNo?: string
  /** Only in `BuyRecordInfo`. */
  PaymentTypeName?: string
}

export const BuyRecordList = post<{ PageIndex: number; PageCount: number }, PagedList<MemberBuyRecord>>(
  'BuyRecordList',
)

export const BuyRecordInfo = get<{ id: string }, MemberBuyRecord>('BuyRecordInfo')

/** A seller's member cards. */
export const GetMemberCardList = data.get<
  { manufacturersId: string | undefined; dbkey: string },
  { IdStr: string; Name: string }[]
>('GetMemberCardList', { timeout: 30_000 })

export const GetMemberInfo = orders.post<{ mId: string; customerId: string }, CustomerIsMember>(
  'GetMemberInfo',
)
