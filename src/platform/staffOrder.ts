import type { PaymentRecord, ReceiptStateCode } from './payment.ts'
import type { OrderDetail, OrderLine, OrderStateCode, OrderSummary } from './order.ts'

/** The fields are this project's choice. Orders that a seller's account may see; what is left out filters nothing. */
export interface StaffOrderQuery {
  dbkey: string
  ManufacturersId: string | undefined
  sysUserId: string | undefined
  /** 0 for all. */
  state: OrderStateCode | 0
  orderno: string
  customerId: string
  staffId: string
  staffDeliveryId: string
  StartDate: string
  endDate: string
  Payment: string
  OrderType: string
  /** 0 all, 1 transferred orders only, 2 others only. */
  ChangeOrderState: 0 | 1 | 2
  /** -1 all, 0 nothing was said, 1 yes, 2 no. */
  CustomizeMethod: -1 | 0 | 1 | 2
  areaId: string
  pagesize: number
  pageIndex: number
}

/** An order in the lists of its seller. */
export interface StaffOrderSummary extends Omit<OrderSummary, 'OrderId'> {
  IdStr: string
  HideAgainBuy: boolean
  /** The field is this project's choice. */
  CustomerName: string
}

export interface UnitChoice {
  IdStr: string
  Name: string
  /** Base units in one. */
  Conversion: number
}

export interface StaffOrderLine extends OrderLine {
  /** The fields are this project's choice. */
  UnitId: string
  UnitList: UnitChoice[]
  /** Choices of material, joined by ",". */
  CustomSpecs: string
}

/** An order as its seller sees it. What it has beyond a customer's own record is this project's choice. */
export interface StaffOrderDetail extends OrderDetail {
  CustomerName: string
  AreaName: string
  StaffName: string
  /** On a transfer order, the end customer for whom it was placed; "" on others. */
  OriginalCustomerId: string
  /** Several shops: it belongs to the shop that looks at it. */
  IsDeliverOwnOrder: boolean
  /** It was passed on to another seller. */
  IsTransferred: boolean
  IsFixPriceOrder: boolean
  /** Why the special price was asked for. */
  SpecialCause: string
  /** What is left to pay. */
  WaitPaymentAmount: number
  PaidAmount: number
  PayMethodId: string
  PayMethodName: string
  StaffDeliveryId: string
  StaffDeliveryName: string
  /** 0 nothing was said, 1 yes, 2 no. */
  CustomizeMethodId: 0 | 1 | 2
  /** For the seller's own people only. */
  Communication: string
  ProductDetailList: StaffOrderLine[]
}

/** What staff grant a customer or charge beside the goods. The fields are this project's choice. */
export interface StaffPrices {
  /** For the whole order: "1500.00", or "" for none. */
  specicalPrice: string
  specialCauseStr: string
  /** "" for what the platform asks. */
  loadingFee: string
}

/** A changed order as its seller sends it. The fields are this project's choice. */
export interface StaffOrderUpdate extends StaffPrices {
  dbkey: string
  ManufacturersId: string | undefined
  sysUserId: string | undefined
  userType: number | undefined
  orderId: string
  /** The goods change after the order was reviewed. */
  isAppover: boolean
  /** "" when it stays as it is. */
  addressId: string
  remark: string
  communication: string
  ReceiveTime: string
  OrderProjectName: string
  deliveryMethodId: string
  payMethodId: string
  deliveryPersonId: string
  CustomizeMethodId: 0 | 1 | 2
  InvoiceId: string | number
  productList: {
    /** Of a line that the order hasn't yet: an id made for it, by which it is known when it is sent again. */
    IdStr: string
    ProductId: string
    UnitId: string
    OrderCount: number
    Remark: string
    CustomSpecs: string
  }[]
}

/** Whose decision about an order it is, and whether what was paid too much goes to the customer's deposit. */
export interface OrderDecision {
  dbkey: string
  ManufacturersId: string | undefined
  orderId: string
  sysUserId: string | undefined
  userType: number | undefined
  isDeposit: boolean
  /** The field is this project's choice. Which deposit; "0" or none for the usual one. */
  depositCategoryId?: string
}

/** A payment of an order, as its seller sees it. */
export interface OrderReceipt extends PaymentRecord {
  IdStr: string
  /** The field is this project's choice. */
  State: ReceiptStateCode
}
