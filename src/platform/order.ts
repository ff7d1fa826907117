import type { CustomerInvoice } from './CustomerInvoice.ts'
import type { ReceiveAddressData } from './address.ts'
import { ajax, unlessNo, webService } from './call.ts'
import type { CustomerDeposit } from './payment.ts'

const { post } = ajax('Order')
const orders = webService('QorvwebCustomrOrderService')

/** The step that an order waits for, from first to last; then it is completed, or void. */
export const OrderStage = {
  orderReview: 1,
  financeReview: 2,
  outbound: 3,
  shipment: 4,
  receipt: 5,
  completed: 6,
  void: 7,
} as const

export type OrderStateCode = (typeof OrderStage)[keyof typeof OrderStage]

/** What is paid of an order, in the words by which the platform's lists are narrowed. */
export const OrderPayment = { unpaid: '待付款', partPaid: '部分付款', paid: '已付款' } as const

/** The `PaymentState` of an unpaid order. */
export const unpaid = 1

export interface OrderListQuery {
  dbkey: string
  customerId: string
  Payment: string
  StartDate: string
  endDate: string
  /** 0 for all. */
  state: OrderStateCode | 0
  /** "0" all, "1" transferred orders only, "2" others only. */
  ChangeOrderState: '0' | '1' | '2'
  pagesize: 20
  pageIndex: number
  search: string
  isDisplace: false
  IsDeliver: boolean
}

export interface OrderSummary {
  OrderId: string
  OrderNo: string
  OrderState: OrderStateCode
  OrderStateStr: string
  PaymentStateStr: string
  CreateTime: string
  TotalPieces: number
  NewSumPrice: number
  /** What is left to pay. */
  PaidMoney: number | string
  /** Seconds left to pay; 0 without a deadline. */
  OrderPayEndTime: number
  IsSpecial: boolean
  /** 3: an order of linked packages. */
  WType: number
  DistributionCommissionGrantId: number
  IsChangeOrder: boolean | number
  IsWholeHouseOrder: boolean
  IsMultiActivity: boolean
  /** Empty for an order from several shops, whose names `ShopName` holds together. */
  ShopAffidataId: string
  ShopName: string
  /** Rows of the whole query, repeated on every row. */
  ReCount: number
  ProductDetailList: { ImgWebUrl: string; PName: string }[]
}

export interface OrderLine {
  IdStr: string
  ProductIdStr: string
  WIdStr: string
  PName: string
  ModelNum: string
  SpeName: string
  ImgWebUrl: string
  UnitName: string
  MinUnitConversionText?: string
  OrderCount: number
  Price: number
  OldPrice: number
  Conversion: number
  IsGift: boolean
  PoromtionRuleName: string
  ActivityTpye: number
  DepositCategoryName: string
  Remark: string
  InlocationValue: string
  ArrivalTime: string
}

export interface OrderDetail {
  OrderNo: string
  OrderState: OrderStateCode
  OrderStateStr: string
  /** 1 is unpaid. What is left to pay of a part-paid order stands in `OrderSummary` only. */
  PaymentState: number
  PaymentStateStr: string
  LogisticsState: string
  CreateTime: string
  OrderPayEndTime: number
  OrderSourceName: string
  IsSpecial: boolean
  IsChangeOrder: boolean
  WType: number
  IsAllowReceiveTime: boolean
  ReceiveTime: string
  Remark: string
  OrderProjectName: string
  CustomerInvoice?: CustomerInvoice
  DeliveryMethodId: number
  DeliveryMethodIdStr: string
  DeliveryMethodName: string
  IsCanUpdateDeliveryMethod: boolean
  ReceiveAddressDataList: ReceiveAddressData[]
  FileCount: number
  OldSumPrice: number
  NewSumPrice: number
  PrivilegePrice: number
  CouponPrice: number
  DistributionPrice: number
  PointDeductionPrice?: number
  IsShowPointDeduction: boolean
  LoadingFeePrice: number
  IsZeroOrder: boolean
  ShopAffidataId: string
  ShopName: string
  CreateParentOrderPowerVarlen: boolean
  VarlenShopAddressInfo?: {
    ShopName: string
    ShopGuideName: string
    ShopPrincipal: string
    PrincipalPhone: string
    ShopAddress: string
  }
  VarlenCustomerInfo?: {
    CustomerName: string
    LinkmanPhone: string
    PacAddress: string
    /** The fields are this project's choice; only the seller is told. */
    CustomerNo?: string
    HouseName?: string
  }
  OrderReceiveAddressIdStr: string
  OrderCustomerId: string
  ProductDetailList: OrderLine[]
}

export interface LogisticsCompany {
  IdStr: string
  Name: string
}

export const GetLogisticsCompanySelect = post<
  { Search: string; PageIndex: number; PageCount: number },
  { List: LogisticsCompany[]; DefaultItem?: LogisticsCompany }
>('GetLogisticsCompanySelect')

/** Makes it the customer's default company. */
export const SaveCusLogCom = post<{ LogisticsId: string }>('SaveCusLogCom')

/** A changed order as it is sent. */
export interface OrderUpdateRequest {
  orderId: string
  /** "" when it stays as it is. */
  addressId: string
  remark: string
  ReceiveTime: string
  dbkey: string
  /** JSON text of the remarks of lines. */
  remarkList: string
  OrderProjectName: string
  /** JSON text of the lamp positions of lines. */
  InlocationValueList: string
  deliveryMethodId: string
  InvoiceId: string | number
}

export const SaveVarlenParentOrderInfo = post<{
  OrderId: string
  OrderCustomerId: string
  /** Missing when store and salesman stay as they are. */
  ShopId?: string
  GuideId?: string
  OrderReceiveAddressId: string
}>('SaveVarlenParentOrderInfo')

/** The name is this project's choice. Stores that can receive a customer's order, with their salesmen. */
export const GetVarlenShopList = post<
  { OrderCustomerId: string; Search: string; PageIndex: number; PageCount: number },
  {
    ShopId: string
    ShopName: string
    ShopPrincipal: string
    PrincipalPhone: string
    ShopAddress: string
    GuideList: { GuideId: string; GuideName: string }[]
  }[]
>('GetVarlenShopList')

/** Whether goods of an order are on their way: then who delivers them stays. */
export const GetOrderStaffDelivery = post<{ OrderId: string }, { IsExistsShipments: boolean }>(
  'GetOrderStaffDelivery',
)

export const GetOrderListByJson = orders.get<{ paramJson: OrderListQuery }, OrderSummary[]>(
  'GetOrderListByJson',
  {
    reply: 'record',
  },
)

/** Element 0 is the order. */
export const GetOrderOneData = orders.get<
  { customerId: string; orderId: string; dbkey: string },
  OrderDetail[]
>('GetOrderOneData', { reply: 'record' })

/** What an order costs the categories of its customer's deposit; no list where deposits have none. */
export const GetOrder = orders.get<
  { orderId: string; dbkey: string },
  { CustomerDepositList?: CustomerDeposit[] }
>('GetOrder', { reply: 'record' })

/** Whether an order may be paid now. Its fields are this project's choice; what doesn't say no means yes. */
export const checkOrderRepeat = orders.get<{ orderId: string; dbkey: string }>('checkOrderRepeat', {
  reply: 'text',
  done: unlessNo,
})

/** Saves a changed order. */
export const UpdateOrderByJson = orders.get<{ paramJson: OrderUpdateRequest }>('UpdateOrderByJson', {
  reply: 'text',
  done: /^true$/,
})

/** The name is this project's choice. */
export const CancelOrder = orders.post<{ orderId: string; customerId: string; dbkey: string }>('CancelOrder')

/** The name is this project's choice. What was done to an order, newest first. */
export const GetOrderLogList = orders.get<
  { orderId: string; dbkey: string },
  { IdStr: string; Title: string; Content: string; UserName: string; CreateTime: string }[]
>('GetOrderLogList', { reply: 'record' })
