import { ajax, handler, type PagedList, webService } from './call.ts'

const { get, post } = ajax('Distribution')
const orders = webService('QorvwebCustomrOrderService')

/** Somebody who sells for the manufacturer by sharing its goods. */
export interface DisMember {
  IdStr: string
  /** 2: recruited by another distributor, and recruits nobody. */
  DistributionLevel: number
}

/** The name is this project's choice. The customer as a distributor; no data for one who isn't. */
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

/** Somebody in a team of distributors, or who has asked to join it. */
export interface DistriMember {
  IdStr: string
  WXName: string
  ImgWebUrl?: string
  Name: string
  PhoneNumber: string
  Remark?: string
  /** 0 for an application of the last three days, 1 for an older one. */
  IsThreeDayBefore?: 0 | 1
  IsRecruitedByOther?: boolean
  /** The field is this project's choice. */
  JoinTimeStr?: string
  /** The field is this project's choice. What the member has sold. */
  OrderAmount?: number
}

/** `State` is the number of all rows. The values of `orderBy` are this project's choice. */
export const GetDistriMemberList = orders.get<
  {
    mid: string | undefined
    affiDataId: string | undefined
    /** The account that has invited them. */
    InviterId: string | undefined
    pageSize: number
    pageIndex: number
    orderBy: '' | 'joinTimeAsc' | 'joinTimeDesc' | 'orderAmountAsc' | 'orderAmountDesc'
    searchContent: string
    /** Applications that await an answer, in place of members. */
    isVerData: boolean
  },
  DistriMember[]
>('GetDistriMemberList')

/** The fields are this project's choice. */
export interface DistriMemberInfo extends DistriMember {
  /** 0 awaits an answer, 1 a member, 2 refused. */
  State: 0 | 1 | 2
  IDCard?: string
  BirthDay?: string
  WeChat?: string
  QQ?: string
  Email?: string
  /** The commission that the member has brought its inviter. */
  Commission?: number
  /** The fields from here on come only for the seller's staff. */
  DistributionLevelName?: string
  CommissionLevelName?: string
  InviterName?: string
  StaffName?: string
  /** Sells no more for the time being. */
  IsBan?: boolean
  InviteCount?: number
  CustomerCount?: number
  /** The member's own commission: in all, settled, to be confirmed, and awaiting settlement. */
  EarnedAmount?: number
  SettledAmount?: number
  WaitSureAmount?: number
  WaitSettlementAmount?: number
}

/** The name and `customerId` are this project's choice. Without an id: what this customer has applied for, if anything. */
export const GetDistriMemberInfo = orders.get<
  { mid: string | undefined; memberId: string; customerId?: string },
  DistriMemberInfo
>('GetDistriMemberInfo')

/** What somebody tells of themselves who wants to sell by sharing. */
export interface DistriApplication {
  mid: string | undefined
  affiDataId: string | undefined
  /**
   * The client makes it. An application that is sent again under it replaces the former one, as long as nobody has
   * agreed to that.
   */
  memberId: string
  /** The distributor who recruits; "" when the account of `InviterId` does. */
  disMemberId: string
  InviterId: string
  /** "" for applicants without an account. */
  customerId: string
  PhoneNumber: string
  /** The code that proves the number. */
  PhoneCode: string
  Name: string
  IDCard: string
  /** The wanted login name; "" without one, and for applicants who have an account. */
  Account: string
  Password: string
  BirthDay: string
  WeChat: string
  Email: string
  QQ: string
  Remark: string
}

/**
 * The name and the fields are this project's choice. Applies to become a distributor. A refusal says by its `State` that the
 * phone number has applied already: 0 awaits an answer, 1 is a member.
 */
export const AddDistriMember = orders.post<{ paramJson: DistriApplication }>('AddDistriMember')

interface DistriDecision {
  mid: string | undefined
  memberId: string
  /** Who decides: only the account that has recruited them may. */
  sysUserId: string | undefined
}

/** The name is this project's choice. Whether a distributor may go on selling. */
export const UpdateDistriMemberBan = orders.post<DistriDecision & { isBan: boolean }>('UpdateDistriMemberBan')

/** The name is this project's choice. Answers an application: 1 agrees, 2 refuses. */
export const VerifyDistriMember = orders.post<DistriDecision & { state: 1 | 2 }>('VerifyDistriMember')
