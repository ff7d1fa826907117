import { ajax } from './call.ts'

const { get, post } = ajax('PresellOrder')

/** `OpType` 0 adds the quantity to the presale list, 1 makes it the product's quantity there. */
export const AddCart = post<{ ProductId: string; UnitId: string; UnitCount: string; OpType: 0 | 1 }>(
  'AddCart',
  { keepalive: true },
)

export const GetCartCount = get<Record<string, never>, number>('GetCartCount')

/** How many specifications of a product the presale list holds. */
export const GetShopingAffiliationList = get<{ ProductId: string }, { Count: number }>(
  'GetShopingAffiliationList',
)

/** A unit that a line can be ordered in. The first of a list is the usual one. */
export interface PresellUnitEntry {
  IdStr: string
  Name: string
  /** Smallest units in one. */
  Conversion: number
  MinUnitName: string
  /** Of one of this unit. */
  Price: number
}

/** Goods on the presale list. */
export interface PresellCartLine {
  IdStr: string
  ProductIdStr: string
  ProductName: string
  ModelNum: string
  SpeValue?: string
  ImgNameUrl: string
  UnitIdStr: string
  UnitName: string
  Conversion: number
  UnitList?: PresellUnitEntry[]
  /** Of one of the line's unit. */
  OrderPrice: number
  UnitCount: number
  Remark?: string
  /** Ticked, to be submitted. */
  Release: boolean
}

export const GetCartList = get<Record<string, never>, { CartList?: PresellCartLine[] }>('GetCartList')

export const PresellCartOpType = {
  untick: 0,
  tick: 1,
  count: 2,
  unit: 3,
  remark: 4,
  remove: 99,
  untickAll: 100,
  tickAll: 101,
  clear: 102,
} as const

/** A changed line with its new values. A change of the whole list has only its `OpType`, the rest is "". */
export interface PresellCartChange {
  CartId: string
  UnitId: string
  UnitCount: string
  Conversion: string
  Remark: string
  OpType: (typeof PresellCartOpType)[keyof typeof PresellCartOpType]
}

/** Succeeds only if the reply holds `BizData` as well. */
export const UpdateCart = post<PresellCartChange, { NewSumPrice: number }>('UpdateCart', { keepalive: true })

export interface PresellOrderEntry {
  ProductId: string
  /** Of one chosen unit in a new order, of one smallest unit in a changed one. */
  Price: number
  UnitId: string
  UnitCount: string
  Conversion: string
  Remark: string
}

export interface PresellOrderRequest {
  /** "0" for a new order. */
  OrderId: string
  Remark: string
  ProductList: PresellOrderEntry[]
}

export const AddPresellOrder = post<PresellOrderRequest, { OrderNo: string; IdStr: string }>(
  'AddPresellOrder',
)

/** Succeeds only if the reply holds `BizData` as well. */
export const EditPresellOrder = post<PresellOrderRequest>('EditPresellOrder')

/** Only an order that awaits its review can be changed or made void. */
export const PresellOrderState = { awaitsReview: 1, reviewed: 2, void: 3 } as const
export type PresellOrderStateCode = (typeof PresellOrderState)[keyof typeof PresellOrderState]

interface PresellOrderBasics {
  OrderNo: string
  OrderState: PresellOrderStateCode
  OrderStateStr: string
  CreateTimeStr: string
  NewSumPrice: number
}

export interface ListedPresellOrder extends PresellOrderBasics {
  IdStr: string
  /** One for each of its products. */
  ProImgList?: { ImgNameUrl: string; ProductName: string }[]
}

export interface PresellOrderQuery {
  /** Part of an order's number. */
  Search: string
  /** A `PresellOrderState`, "0" for all. */
  OrderState: string
  /** "2026-01-31 09:30", or empty. */
  BeginDate: string
  EndDate: string
  OrderType: 0
  PageIndex: number
  PageCount: number
}

export const GetOrderList = post<PresellOrderQuery, ListedPresellOrder[]>('GetOrderList')

export interface PresellOrderLine {
  ProductIdStr: string
  ProductName: string
  ModelNum: string
  SpeName?: string
  ImgNameUrl: string
  UnitIdStr: string
  UnitName: string
  Conversion: number
  UnitList?: PresellUnitEntry[]
  /** Of one of the line's unit. */
  UnitPrice: number
  UnitCount: number
  Remark?: string
}

export interface PresellOrder extends PresellOrderBasics {
  Remark?: string
  ProductUnitCount: number
  ProductList?: PresellOrderLine[]
}

export const GetOrderData = get<{ orderId: string }, PresellOrder>('GetOrderData')

/** The name, its field and its answer are this project's choice: the address of the order as a spreadsheet. */
export const ExportPresellOrder = get<{ orderId: string }, string>('ExportPresellOrder')

export const CancelOrder = get<{ orderId: string }>('CancelOrder')

/** Whether the customer may begin a presale order now; asked before `ReOrder` too. */
export const CanAddOrder = get<Record<string, never>>('CanAddOrder')

/** Puts an order's goods on the presale list again. Succeeds only if the reply holds `BizData` as well. */
export const ReOrder = post<{ OrderId: string }>('ReOrder')
