/** The state of the customer's account-opening data: 0 passed, 1 to be completed, 2 in review, 9 rejected. */
export type AuditStateCode = 0 | 1 | 2 | 9

/** A customer as its seller keeps it. Further fields stand here once a page reads them. */
export interface CustomerDetail {
  CustomerName?: string
  /** Who usually delivers to them. */
  StaffDeliveryId?: string
  StaffDeliveryName?: string
  /** The id of the way they usually settle. */
  PayMethod?: string | number
  SubName?: string
  LinkmanName?: string
  LinkmanPhone?: string
  Phone1?: string
  Age?: string
  /** True: female. */
  Sex?: boolean
  BusinessLicense?: string
  PropertyIdStr?: string
  PropertyName?: string
  ShopTypeIdStr?: string
  ShopTypeName?: string
  MainProductIdStr?: string
  MainProductName?: string
  /** The region's codes; "0" is none. */
  Province?: string
  City?: string
  Area?: string
  ProvinceValue?: string
  CityValue?: string
  AreaValue?: string
  Address?: string
  Longitude?: number | string
  Latitude?: number | string
  AuditState?: AuditStateCode
  /** Why the data were rejected. */
  AuditReasonList?: string[]
  CustomeCode?: string
  /** The seller's sales area. */
  GAttributionAreaValue?: string
  CompanyPhone?: string
  Fax?: string
  Remark?: string
}

/** What a customer tells of itself, for its seller to review. */
export interface CustomerAuditInfo {
  customerId: string
  /** The top manufacturer. */
  manufacturersId: string | undefined
  CustomerName: string
  SubName: string
  LinkmanName: string
  LinkmanPhone: string
  Phone1: string
  /** True: female. */
  Sex: boolean
  Age: string
  BusinessLicense: string
  PropertyId: string
  MainProductId: string
  ShopTypeId: string
  /** The region's codes. */
  privce: string
  city: string
  areaValue: string
  address: string
  Longitude: number | string
  Latitude: number | string
  /** The ids of all photos of the shop, joined by commas. The platform drops those that aren't named. */
  ImgList: string
  /** The names by which the platform finds the region. */
  Location: string
}

/** An entry of the seller's lists by which customers are told apart. */
export interface CustomerChoice {
  IdStr: string
  Name?: string
}

/** Photos of one kind that the seller wants to see of a customer's shop. */
export interface ShopPhotoGroup {
  IdStr: string
  Name: string
  Note?: string
  /** 0: they may be missing. */
  MinQty: number
  /** 0: any number. */
  MaxQty: number
  ImgList?: ShopPhoto[]
}

export interface ShopPhoto {
  Id: string
  ImgUrl: string
}
