import { webService } from './call.ts'
import type { CartLine } from './cart.ts'
import type { ConfirmTotals } from './confirmation.ts'
import type { OrderDetail, OrderLine, OrderStateCode, OrderSummary } from './order.ts'
import type { PaymentRecord, ReceiptStateCode } from './payment.ts'

const { get, post } = webService('QorvwebCustomrOrderService')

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
  /** Custom orders ("是否特定"): -1 all, 0 not stated, 1 yes, 2 no. */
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
  /** In the multi-shop edition: the order belongs to the shop that asks. */
  IsDeliverOwnOrder: boolean
  /** It was passed on to another seller. */
  IsTransferred: boolean
  IsFixPriceOrder: boolean
  /** Why the special price was asked for. */
  SpecialCause: string
  /** What is left to pay. */
  WaitPaymentAmount: number
  /** Missing when the platform doesn't say. */
  PaidAmount?: number
  PayMethodId: string
  PayMethodName: string
  StaffDeliveryId: string
  StaffDeliveryName: string
  /** Whether it is a custom order ("是否特定"): 0 not stated, 1 yes, 2 no. */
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
  /** "" for the usual fee. */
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

/** The name is this project's choice. The orders of a seller's customers. */
export const GetSuOrderListByJson = get<{ paramJson: StaffOrderQuery }, StaffOrderSummary[]>(
  'GetSuOrderListByJson',
  { reply: 'record' },
)

/** The name is this project's choice. Element 0 is the order as its seller sees it. */
export const GetSuOrderOneData = get<
  { orderId: string; dbkey: string; sysUserId: string | undefined },
  StaffOrderDetail[]
>('GetSuOrderOneData', { reply: 'record' })

/**
 * Saves an order that its seller has changed. `State` 1: money paid too much may go to the deposit. `ReturnObj` true: goods
 * of its promotions changed.
 */
export const UpdateSuOrderByJson = post<{ paramJson: StaffOrderUpdate }, boolean>('UpdateSuOrderByJson')

/**
 * Asks what happens to money already paid when an order is reviewed (`operation` 2), or cancelled or voided (7).
 * `Result` true: `State` payments aren't confirmed yet.
 */
export const IsUnloadingCharge = get<
  { dbkey: string; orderId: string; operation: 2 | 7; manufacturersId: string | undefined },
  number | string,
  boolean,
  string[]
>('IsUnloadingCharge')

/** The name is this project's choice. Approves an order; `checkState` is the state that was reviewed. */
export const OrderCheck = get<OrderDecision & { checkState: number; isDecline: boolean }>('OrderCheck')

/** Takes a review back. */
export const OrderCheckCancel = get<Omit<OrderDecision, 'isDeposit'> & { checkState: number }>(
  'OrderCheckCancel',
)

/** The name is this project's choice. Cancels an order, or voids a completed one. */
export const CancelSuOrder = get<OrderDecision>('CancelSuOrder')

/** The name is this project's choice. Removes a void order from the lists. */
export const DeleteSuOrder = get<Omit<OrderDecision, 'isDeposit'>>('DeleteSuOrder')

/**
 * The name is this project's choice. Works out an order's promotions anew after its goods were changed.
 * `selectJsonData` are the chosen gifts; without them the order keeps its own.
 */
export const GetRetriedOrder = get<
  { dbkey: string; orderId: string; sysUserId: string | undefined; selectJsonData: string },
  RetriedOrder
>('GetRetriedOrder', { reply: 'record' })

/** The name is this project's choice. Saves an order with the promotions that `GetRetriedOrder` worked out. */
export const SaveRetriedOrder = post<{ paramJson: RetriedOrderUpdate }>('SaveRetriedOrder')

/** The name is this project's choice. After an approved change: confirms open payments and moves what was paid too much. */
export const UpdateProceedJson = get<OrderDecision>('UpdateProceedJson')

/** The spreadsheet templates for an order. `ReturnObj2` is the id of the default one. */
export const GetOrderExportTemplate = get<
  { mid: string | undefined; affidataId: string | undefined; orderId: string },
  { IdStr: string; TemplateName: string }[],
  string
>('GetOrderExportTemplate')

/** The name is this project's choice. What was paid for an order, the newest first. */
export const GetOrderProceedsList = get<
  { orderId: string; dbkey: string; sysUserId: string | undefined },
  OrderReceipt[]
>('GetOrderProceedsList', { reply: 'record' })

interface ReceiptDecision {
  dbkey: string
  /** The payment. */
  proceedsId: string
  sysUserId: string | undefined
  userType: number | undefined
  remark: string
}

/** Cancels a payment that nobody has confirmed. */
export const CancelLogNew = get<ReceiptDecision>('CancelLogNew')

/** Voids a payment that was received; with `isDeposit` its money goes to the deposit. */
export const CancelFuncNew = get<ReceiptDecision & { isDeposit: boolean }>('CancelFuncNew')

/** An order whose promotions were worked out anew. The fields' names are this project's choice. */
export interface RetriedOrder {
  ProductList: CartLine[]
  /** With the coupon and the points that the order has. */
  Totals: ConfirmTotals
}

export interface RetriedOrderUpdate extends Omit<StaffPrices, 'loadingFee'> {
  dbkey: string
  orderId: string
  sysUserId: string | undefined
  /** JSON text of the chosen gifts. */
  giftData: string
}
