import { ajax, handler, type PagedList } from './call.ts'

const { get, post } = ajax('Distribution')

/** Somebody who sells for the manufacturer by sharing its goods. */
export interface DisMember {
  IdStr: string
  /** 2: recruited by another distributor, and recruits nobody. */
  DistributionLevel: number
}

/** The name is this project's choice. The distributor that the customer is. No data: it is none. */
export const GetDisMember = get<Record<string, never>, DisMember>('GetDisMember')

/** What a distributor has earned, in yuan. */
export interface DistributionIncome {
  ToDayAmount: number
  AccumulativeAmount: number
  WaitSettlementAmount: number
  /** Paid out, and to be confirmed by the distributor. */
  WaitSureAmount: number
}

/** The name is this project's choice. */
export const GetDistributionIncome = get<Record<string, never>, DistributionIncome>('GetDistributionIncome')

export interface DistributionRule {
  /** A file in the session's `DistributionRuleImgUrl`. */
  ImgName?: string
  Title: string
  /** Rich text. */
  Content: string
}

/** The name and the fields are this project's choice. */
export const GetDistributionRule = get<Record<string, never>, DistributionRule>('GetDistributionRule')

/** A customer who came by one of the distributor's shares. */
export interface DistributionCustomer {
  CustomerId: string
  CustomerName?: string
  HeadImgUrl?: string
  Phone?: string
  LockTimeStr: string
  /** "锁定中" */
  StateName: string
  /** The commission that its orders have earned. */
  Commission: number
}

/** The name and the fields are this project's choice. */
export const GetDistributionCustomerList = post<
  {
    Search: string
    OrderBy: '' | 'commissionAsc' | 'commissionDesc' | 'stateAsc' | 'stateDesc'
    PageIndex: number
    PageCount: number
  },
  PagedList<DistributionCustomer>
>('GetDistributionCustomerList')

/** Where a commission comes from: 5 the distributor's own sale, 6 a sale of the team. */
export type DistributionRewardSource = 5 | 6
/** What is paid of an order: 0 anything, 1 nothing, 2 a part, 3 all. */
export type DistributionPayFilter = 0 | 1 | 2 | 3
/** How a commission stands: 0 anyhow, 1 settled, 2 awaits settlement, 3 paid out and to be confirmed. */
export type DistributionSettleState = 0 | 1 | 2 | 3

export interface DistributionOrderFilter {
  /** "" for all. */
  RewardSource: DistributionRewardSource | ''
  PayState: DistributionPayFilter
  SettleState: DistributionSettleState
  /** "YYYY-MM-DD hh:mm", or "". */
  BeginTime: string
  EndTime: string
}

/** An order that has earned a commission. */
export interface DistributionOrder {
  OrderId: string
  OrderNo: string
  CreateTime: string
  CustomerName: string
  /** What was really paid. */
  PaidAmount: number
  Commission: number
  SettleState: Exclude<DistributionSettleState, 0>
  RewardSource: DistributionRewardSource
  PaymentStateStr: string
}

export interface DistributionOrderList extends PagedList<DistributionOrder> {
  /** Of the whole list. */
  PaidAmountSum: number
  CommissionSum: number
}

/** The name and the fields are this project's choice. */
export const GetDistributionOrderList = post<
  DistributionOrderFilter & { PageIndex: number; PageCount: number },
  DistributionOrderList
>('GetDistributionOrderList')

export interface DistributionOrderDetail extends DistributionOrder {
  OrderStateStr: string
  /** Seconds left to pay; 0 without a deadline. */
  OrderPayEndTime: number
  OrderAmount: number
  /** More was paid than the order costs. */
  IsOverPaid: boolean
  /** How the commission is paid out. */
  GrantWay: string
  SettleRule: string
  DistributorName: string
  ProductList: {
    Name: string
    SpecName?: string
    ImgWebUrl?: string
    Price: number
    Count: number
    UnitName: string
  }[]
}

/** The name and the fields are this project's choice. */
export const GetDistributionOrderInfo = get<{ orderId: string }, DistributionOrderDetail>(
  'GetDistributionOrderInfo',
)

/** The name is this project's choice. The distributor has received the commission of an order. */
export const SureDistributionCommission = post<{ OrderId: string }>('SureDistributionCommission')

export interface DistributionCodeReply {
  Result: boolean
  Message?: string
  /** The poster's id. */
  DistributionLibraryId?: string
  PosterImgUrl: string
  ifCreateWxQR: boolean
  /** The address of the code's picture. */
  ReturnObj3: string | undefined
  PosterModel: number
  QrCodePosition?: string
  nickname?: string
  Wxheadimg?: string
  DistributionName?: string
}

/** The fields are this project's choice. A distributor's poster with its code: 1 recruits distributors, 2 opens the shop. */
export const createDistributionQRCode = handler<
  {
    mid: string | undefined
    cid: string | undefined
    /** "" when a member of staff recruits, who is named by the account. */
    disMemberId: string
    systemUserId?: string
    flagType: 1 | 2
  },
  DistributionCodeReply
>('createDistributionQRCode', { reply: 'record' })
