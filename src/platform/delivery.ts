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
  /** Handled by volume: that is shown. */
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
