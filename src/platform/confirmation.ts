import { webService } from './call.ts'
import type { StaffPrices } from './staffOrder.ts'

const { get } = webService('QorvwebCartService')
const orders = webService('QorvwebCustomrOrderService')

/** Element 0 holds the totals. */
export const GetConfirmOrderListByJson = get<{ paramJson: ConfirmTotalsQuery }, ConfirmTotals[]>(
  'GetConfirmOrderListByJson',
  { reply: 'record' },
)

export const GetOrderSetting = orders.get<
  { mId: string; cId: string },
  {
    IsOrderProject?: boolean
    /** "True": promotions can be worked out anew for an order that was changed. It stands here by this project's choice. */
    IsAllowOrderUpdateProm?: string
  }
>('GetOrderSetting')

const freshId = { reply: 'text', done: /^[\w-]+$/ } as const

/** A fresh id for an order or a payment. */
export const GetOrderId = orders.get<Record<string, never>>('GetOrderId', freshId)

/** The same for an application, which may come from somebody without an account. */
export const GetApplicationId = orders.get<Record<string, never>>('GetOrderId', { ...freshId, anyone: true })

/** On success `Message` holds the order's number, id, amount to pay and a sale flag, joined by commas. */
export const AddOrderByJson = orders.post<{ paramJson: OrderSubmission }>('AddOrderByJson')

export const GetPayMethodList = orders.get<
  { mid: string | undefined; affiDataid: string | undefined },
  { PayMethodList: { Id: string; Name: string }[] }
>('GetPayMethodList', { reply: 'record' })

export const GetDeliveryMethodList = orders.get<
  { mid: string | undefined; affiDataid: string | undefined },
  DeliveryMethod
>('GetDeliveryMethodList', { reply: 'record' })

export type ConfirmType =
  | 'Confimorder'
  | 'PromConfimorder'
  | 'BuyNowConfimorder'
  | 'SaleConfimorder'
  | 'PackageConfimorder'
  | 'WHPackageConfimorder'

/** The customer's use of points: 0 none, 1 as many as possible, 2 a number of their own. */
export type PointDeductionType = 0 | 1 | 2

/** The points that an order may spend. */
export interface PointDeduction {
  IsCanDeduction: boolean
  NoCanUseMsg: string
  SurplusPoint: number
  /** How many points are worth 0.01 yuan. */
  DeductionRatio: number
  DeductionLimitPrice: number
  MaxDeductionValue: number
  MaxDeductionPrice: number
  DeductionValue: number
  DeductionPrice: number
}

export interface ConfirmTotalsQuery {
  customerId: string
  type: ConfirmType
  dbkey: string
  promotionMainId?: string
  selectJsonData: string
  /** "" when none was ever ticked, "0" after unticking. */
  conPonid: string
  IsSeachNoStartSalesPresell: true
  deductionType: PointDeductionType
  deductionValue: string | number
}

/** The order's totals after another coupon or other points. */
export interface ConfirmTotals {
  PointDeduction?: PointDeduction
  TotalDiscountPrice: number
  CouponPrice: number
  DistributionPrice: number
}

/** What staff settle about an order that they place. The fields' names here are this project's choice. */
export interface StaffTerms extends StaffPrices {
  payMethodId: string
  /** The account that delivers it. */
  deliveryPersonId: string
  /** Never shown to the customer. */
  communication: string
}

/** An order as it is sent. */
export interface OrderSubmission extends Partial<StaffTerms> {
  cid: string
  remark: string
  recedate: string
  ManufacturersId: string
  addressid: string
  dbkey: string
  orderId: string
  buypid: string
  OrderProjectName: string
  /** 3 app, 10 phone browser. */
  orderSource: 3 | 10
  sysUserId: string
  userType: number
  giftData: string
  couPonid: string
  version: string
  IsSeachNoStartSalesPresell: true
  deliveryMethodId: string
  deductionValue: number
  InvoiceId: string | number
  /** The field is this project's choice. The customer's order for which its seller buys these goods. */
  changeOrderId?: string
}

export interface DeliveryMethod {
  AllowDeliveryMethod: boolean
  DeliveryMethodList: { IdStr: string; Name: string; IsDefault: boolean }[]
}
