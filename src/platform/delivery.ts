import { webService } from './call.ts'

const { get, post } = webService('QorvwebCustomrOrderService')

/** One line of an order, with how much of it has left the warehouse. */
export interface PendingOutboundLine {
  ProductIdStr: string
  ImgWebUrl: string
  ModelNum: string
  PName: string
  PDescription: string
  SpecValue: string
  /** The ordered quantity as it is shown. */
  OrderQtyStr: string
  OrderCount: number
  OutputCount: number
  UnitName: string
  /** Of one unit, in cubic centimetres. */
  MinVolme: number
  /** The volume is shown as well. */
  IsAllowPack: boolean
  /** The field is this project's choice. Which line of the order; without it product and unit say so. */
  DetailIdStr?: string
}

/** A warehouse that goods of an order can leave from. */
export interface StockRoom {
  IdStr: string
  Name: string
  /** The one that is usual. */
  IsDefault: boolean
}

/** 0 all goods of an order, 1 those that the warehouse has, 2 those that it lacks. What 1 and 2 mean is this project's choice. */
export type StockState = 0 | 1 | 2

/** A photo that was taken when a delivery arrived. */
export interface ReceiptPhoto {
  IdStr: string
  ImgWebUrl: string
  ManufacturersId: string
}

/** What is known of the arrival of a delivery. */
export interface Receipt {
  ReceiveName: string
  ReceivePhone: string
  ReceiveRemark: string
  ReceiveImgList: ReceiptPhoto[]
}

export interface OutboundLine {
  ProductIdStr: string
  ImgWebUrl: string
  ModelNum: string
  PName: string
  PDescription: string
  OutputCount: number
  UnitName: string
  /** Stands right behind the quantity. */
  LogisticsStr: string
  /** The warehouse. */
  StockName: string
  /** Of one unit, in cubic metres. */
  ProductVolume: number
}

/** One delivery of an order. */
export interface OutboundRecord extends Partial<Receipt> {
  IdStr: string
  /** "待收货", "已收货" or any other; "" for none. */
  LogisticsState: string
  OutputNo: string
  OutputTime: string
  ShipmentsTime: string
  LogisticsCompanyName: string
  LogisticsNo: string
  ShipmentVoucherImgUrlUrl: string
  Remark: string
  IsAllowPack: boolean
  Product_logistics_midList?: OutboundLine[]
}

/** A shipment that a selling shop has recorded. */
export interface DeliverLogisticsEntry {
  IdStr: string
  /** The company's id. */
  LogisticsCompanyStr?: string
  LogisticsNo: string
  LogisticsCompanyName: string
  /** Date and time, with a "T" between them. */
  ShipmentsTime: string
  Remark: string
  /** The shipping voucher. */
  ImgUrlUrl: string
}

/** The lines of an order, with how much of each has left the warehouse. */
export const GetOutputDataList = get<
  {
    orderId: string
    dbkey: string
    /** "" for all warehouses. */
    stockRoomId: string
    stockState: StockState
  },
  PendingOutboundLine[]
>('GetOutputDataList', { reply: 'record' })

/** The name and the fields are this project's choice. The warehouses that a seller sends from. */
export const GetStockRoomList = get<{ dbkey: string; ManufacturersId: string | undefined }, StockRoom[]>(
  'GetStockRoomList',
  { reply: 'record' },
)

/** The deliveries of an order. The random number keeps a stored reply from being used again. */
export const GetLogisticsDataList = get<
  { orderId: string; dbkey: string; randomNum: number },
  OutboundRecord[]
>('GetLogisticsDataList', { reply: 'record' })

/** Confirms that a delivery has arrived. */
export const UpdateLogOuptStateJson = post<{
  paramJson: {
    dbkey: string
    LogId: string
    userType: number | undefined
    userId: string | undefined
    WxConfirmType: 0
  }
}>('UpdateLogOuptStateJson', { reply: 'text', done: /^true$/ })

/** Keeps who received a delivery. `DelImgIds` are photos to delete, joined by commas. */
export const UpdateLogReceiveJson = post<{
  paramJson: Omit<Receipt, 'ReceiveImgList'> & { dbkey: string; LogId: string; DelImgIds: string }
}>('UpdateLogReceiveJson')

/** What the selling shops have recorded of an order's shipments. */
export const GetDeliverLogisticsList = get<
  { mId: string | undefined; orderId: string },
  DeliverLogisticsEntry[]
>('GetDeliverLogisticsList')

/** What leaves the warehouse for an order at one time. */
export interface OutboundNote {
  IdStr: string
  OrderIdStr: string
  OutputNo: string
  OutputTimeStr: string
  Product_logistics_midList: OutboundNoteLine[]
}

export interface OutboundNoteLine {
  ProductIdStr: string
  /** In whose folder the product's pictures lie. */
  ProductCustomerId: string
  PImgName: string
  ModelNum: string
  PName: string
  SpeValue?: string
  IsGift: boolean
  OutputCount: number
  /** Of one, in cubic metres. */
  ProductVolume: number
}

export const GetLogisticsData = get<
  { dbkey: string; outputQRCode: string; sysUserId: string | undefined },
  OutboundNote
>('GetLogisticsData')

/** Whether a note may be shipped now. */
export const CheckLogisticsDataState = get<{ dbkey: string; logisticsId: string }>('CheckLogisticsDataState')

export interface LogisticsCompany {
  IdStr: string
  Name: string
  /** Under which of the capital letters it is listed. */
  Letter: string
  IsDefault?: boolean
}

/** The logistics companies of a seller. */
export const GetLogisticsCompany = get<
  { dbkey: string; ManufacturersId: string | undefined },
  LogisticsCompany[]
>('GetLogisticsCompany', { reply: 'record' })

/** Keeps an entry of an order's logistics; a new one has an id already. */
export const SaveDeliverLogistic = get<{
  mId: string | undefined
  orderId: string
  logisticsId: string
  ShipmentsTime: string
  ComPanyId: string
  LogisticsNo: string
  Remark: string
  userAccount: string
}>('SaveDeliverLogistic')

/** The name and the fields are this project's choice. Sends out what has left the warehouse. */
export const ShipLogisticsData = post<{
  paramJson: {
    dbkey: string
    logisticsId: string
    orderId: string
    deliveryType: number
    ShipmentsTime: string
    ComPanyId: string
    LogisticsNo: string
    Remark: string
    sysUserId: string | undefined
  }
}>('ShipLogisticsData')

/**
 * The name and the fields are this project's choice. Takes goods of an order out of a warehouse. The client makes the
 * id: sent again under the same one, it takes nothing more.
 */
export const SaveOutputData = post<{
  paramJson: {
    dbkey: string
    logisticsId: string
    orderId: string
    sysUserId: string | undefined
    /** "" for the usual one. */
    stockRoomId: string
    lines: { DetailIdStr: string; ProductIdStr: string; UnitName: string; OutputCount: number }[]
  }
}>('SaveOutputData')
