import { ajax } from './call.ts'
import type { Attachment } from './goods.ts'
import type { ParcelStateCode } from './DeliverOrder.ts'

const { get, post } = ajax('SupplierOrder')

/** 5 awaits shipment, 6 awaits receipt, 3 is completed, 4 is void. */
export type SupplierOrderState = number
/** 1 awaits its money, 2 has some of it, 3 all. */
export type CollectionState = 1 | 2 | 3

/** An order that customers placed with a supplier, as its lists and its page show it. */
export interface SupplierOrderSummary {
  SupplierOrderId: string
  OrderNo: string
  OrderState: SupplierOrderState
  OrderStatestr: string
  CustomerName: string
  NewSumPrice: number | string
  PayState: CollectionState
  PayStatestr: string
  CreateTime: string
  LogisticsState: ParcelStateCode
  LogisticsStatestr: string
  /** How many packages it comes in; 0 while nobody has said so. */
  DeliverPackageQty?: number
}

/** 1 today, 2 this week, 3 this month, 0 between the dates that are given. */
export type TimeType = 0 | 1 | 2 | 3

export interface SupplierOrderQuery {
  Search: string
  startTime: string
  endTime: string
  /** 0 is all. */
  OrderType: 0 | 3 | 5 | 6
  Payment: 0 | CollectionState
  LogisticsType: 0 | 1 | 6 | 7
  PageIndex: number
  PageCount: 10
  TimeType?: TimeType
}

// The platform knows by its token which supplier asks.
export const GetSupplierOrderList = post<SupplierOrderQuery, SupplierOrderSummary[]>('GetSupplierOrderList')
/** How many orders haven't come into a warehouse yet. */
export const GetSupplierOrderNum = post<Record<string, never>, { OrderCount: number }>('GetSupplierOrderNum')

export interface SupplierOrderLine {
  ImgWebUrl?: string
  ModelNum?: string
  Name: string
  SpecsName?: string
  Remark?: string
  CostPrice: number | string
  OrderCount: number
  /** The field is this project's choice. Without it everything is counted by the piece. */
  UnitName?: string
  SumPrice: number | string
}

export const GetSupplierOrderListInfo = get<
  { mid: string | undefined; orderid: string },
  {
    supplierOrder: SupplierOrderSummary & { Remark?: string }
    productInfo?: SupplierOrderLine[]
    attachments?: unknown[]
  }
>('GetSupplierOrderListInfo')

/** Money that was received for an order. */
export interface SupplierProceedsRecord {
  Id: string
  /** 1: not received yet. */
  State: number
  Statestr: string
  Money: number | string
  PaymentNo?: string
  ProceeType?: string
  CreateTime?: string
  BankName?: string
  BankAccountName?: string
  BankAccount?: string
  LongTime?: string
  Remark?: string
}

export const GetSupplierOrderProceedsList = get<
  { orderId: string },
  {
    ReturnObj: {
      orderMoney: number | string
      proceedsMoney: number | string
      waitProceedsMoney: number | string
    }
    ReturnObj2?: SupplierProceedsRecord[]
  }
>('GetSupplierOrderProceedsList')

export const GetSupplierOrderProceedsInfo = get<
  { ProceedsId: string },
  { ReturnObj?: SupplierProceedsRecord }
>('GetSupplierOrderProceedsInfo')

/** An order's files, for suppliers. Everybody else uses the call of the same name in `uploads.ts`. */
export const GetAttachList = get<
  { itemId: string; category: string; ManufacturersId: string | undefined; flag: string; isAffId: boolean },
  { AttachmentDataTemp?: { ReturnObj?: Attachment[] } }
>('GetAttachList')
