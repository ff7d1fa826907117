import { ajax, type PagedList } from './call.ts'

const { get, post } = ajax('MemberPoint')

/** A picture at the top of the points mall. */
export interface PointSlide {
  ImgUrl: string
  /** A tap opens the goods named by `ProductIdStr`. */
  IsLink: boolean
  ProductIdStr?: string
}

export interface PointsHome {
  /** How the manufacturer calls the labels of points goods. */
  PointLabelName?: string
  MemberPointBalance: number
  /** The customer earns points for customers it brings in. */
  IsPullnew: boolean
  ExpiredPointWarning?: string
  /** The customer hasn't been told of the points for registering yet. */
  IsShowRegisterPoint: boolean
  RegisterMemberPoint?: number
  MemberPointSlideShowList?: PointSlide[]
}

/** No data: the manufacturer has no points mall. */
export const GetMemberPointHome = get<Record<string, never>, PointsHome>('GetMemberPointHome')

export interface PointProductLabel {
  IdStr: string
  Name: string
}

export const GetPointProductLabelList = get<Record<string, never>, PointProductLabel[]>(
  'GetPointProductLabelList',
)

/** What goods cost: 0 anything, 1 100 to 500 points, 2 501 to 2000, 3 2001 to 5000, 4 more. */
export type PointIntervalType = 0 | 1 | 2 | 3 | 4

/** Goods that are paid with points. */
export interface PointProduct {
  IdStr: string
  Name: string
  ImgUrl?: string
  /** What one costs. */
  Point: number
}

/** The name and the fields are this project's choice. */
export const GetPointProductList = post<
  {
    /** Goods with any of these labels; none for all. */
    LabelIds: string[]
    PointIntervalType: PointIntervalType
    /** Only what `MemberPointBalance` pays for. */
    IsOnlyExchange: boolean
    MemberPointBalance: number
    PageIndex: number
    PageCount: number
  },
  PagedList<PointProduct>
>('GetPointProductList')

export interface PointProductDetail extends PointProduct {
  ImgList?: string[]
  /** Rich text. */
  Description?: string
}

/** The name and the fields are this project's choice. No data: the goods are gone. */
export const GetPointProductInfo = get<{ productId: string }, PointProductDetail>('GetPointProductInfo')

/** 1 awaits review, 2 awaits shipment, 3 shipped, 4 void. */
export type PointOrderState = 1 | 2 | 3 | 4

/** Goods that were exchanged for points. */
export interface PointOrder {
  IdStr: string
  OrderNo: string
  OrderState: PointOrderState
  ProductName: string
  ImgUrl?: string
  /** What one cost. */
  Point: number
  Count: number
  CreateTimeStr: string
}

/**
 * The name and the fields are this project's choice. An `OrderId` that is sent again makes no second order. `Point` is
 * what one costs as the customer saw it: another price is refused.
 */
export const AddPointOrder = post<
  { OrderId: string; ProductId: string; Count: number; Point: number; ReceiveAddressId: string },
  PointOrder
>('AddPointOrder')

/** The name and the fields are this project's choice. 0 stands for all states. */
export const GetPointOrderList = post<
  { OrderState: PointOrderState | 0; PageIndex: number; PageCount: number },
  PagedList<PointOrder>
>('GetPointOrderList')

export interface PointOrderDetail extends PointOrder {
  Consignee: string
  Phone: string
  /** Province, city, area and street. */
  Address: string
  Remark?: string
}

/** The name and the fields are this project's choice. No data: there is no such order. */
export const GetPointOrderInfo = get<{ orderId: string }, PointOrderDetail>('GetPointOrderInfo')

/** Changes of points: 0 all, 1 gained, 2 used. */
export type PointType = 0 | 1 | 2

export interface PointLogEntry {
  MemberPointTypeName: string
  /** "+120" */
  PointStr: string
  /** What it came from. */
  Remark?: string
  CreateTimeStr: string
}

export interface PointLogMonth {
  LogMonth: string
  PointAddSum: number
  PointReduceSum: number
  List?: PointLogEntry[]
}

export const GetCustomerPointLogListNew = post<
  { PointType: PointType; PageIndex: number; PageCount: number },
  PagedList<PointLogMonth>
>('GetCustomerPointLogListNew')

/** Rich text whose addresses are complete. */
export const GetMemberPointRuleWithWebUrl = get<Record<string, never>, string>('GetMemberPointRuleWithWebUrl')

/** A customer who was brought in. */
export interface PullnewCustomer {
  CustomerId: string
  HeadImgUrl?: string
  CustomerName?: string
  CreateTime: string
  LinkmanPhone?: string
  /** Of its completed orders. */
  OrderAmount: number
  /** Points that the inviter has earned by this customer. */
  Point: number
}

export interface PullnewSummary {
  AllPoint: number
  PullNewCustomerNum: number
  PagedDta?: { Items?: PullnewCustomer[] }
}

export const GetPullnewCustomerList = post<
  { Key: string; CustomerId: string; PageIndex: number; PageCount: number },
  PullnewSummary
>('GetPullnewCustomerList', { encoding: 'form' })

export interface PullnewOrderRow {
  OrderNo: string
  OrderAmount: number
  CompleteTime: string
  PaymentState: string
  CreateTime: string
  OrderState: string
  /** Points that the order has earned. */
  Point: number
}

/** `CustomerId` is the one who was brought in. */
export const GetPullnewCustomerOrderList = post<
  { Key: ''; CustomerId: string; PageIndex: number; PageCount: number },
  PagedList<PullnewOrderRow>
>('GetPullnewCustomerOrderList', { encoding: 'form' })
