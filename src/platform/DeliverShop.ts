import { ajax } from './call.ts'

const { get, post } = ajax('DeliverShop')

export interface ShopLabel {
  Name: string
  LabelColor?: string
  /** The colour behind the name. */
  LabelOpacity?: string
}

/** A shop in a list. */
export interface ShopListItem {
  ShopAffiDataId: string
  ShopName: string
  ShopLogo?: string
  ProductQty?: number
  /** How many customers follow it. */
  ConcernQty?: number
  /** The customer who asks follows it. */
  IsConcern: boolean
  ShopLabelList?: ShopLabel[]
}

export interface ShopInfo extends ShopListItem {
  LinkmanPhone?: string
  LinkmanName?: string
  AddressInfo?: string
  /** Blocked: it shows only a notice. */
  IsBan?: boolean
  ShopDescription?: string
  QualiImgList?: string[]
  OtherInfo?: string
}

/** -1 all shops, 1 followed ones, 0 the others. */
export type FollowFilter = -1 | 0 | 1

export interface ShopQuery {
  Search: string
  /** Ids, joined by commas. */
  CategoryId: string
  LabelId: string
  IsConcern: FollowFilter
  PageIndex: number
  PageCount: 20
}

export const GetShopInfo = get<{ shopAffiDataId: string }, ShopInfo>('GetShopInfo')
export const ConcernShop = get<{ shopAffiDataId: string }>('ConcernShop')
export const CancelConcernShop = get<{ shopAffiDataId: string }>('CancelConcernShop')

export const GetShopList = post<ShopQuery, ShopListItem[]>('GetShopList')
export const GetConcernShopList = post<ShopQuery, ShopListItem[]>('GetConcernShopList')

export interface ShopFilterOption {
  IdStr: string
  Name: string
}
export const GetShopLabelList = post<Record<string, never>, ShopFilterOption[]>('GetShopLabelList')
/** The categories of shops. Those of a shop's goods come from the call of the same name in `goodsLists.ts`. */
export const GetShopCategoryList = post<Record<string, never>, ShopFilterOption[]>('GetShopCategoryList')

export const GetShopCustomerService = get<
  { shopAffiDataId: string; mid: string },
  {
    QRcodeImgList?: string[]
    /** The file names of `QRcodeImgList`, in the same order. */
    QRcodeImgNameList?: string[]
    /** The id of the record that the QR codes belong to. */
    IdStr?: string
  }
>('GetShopCustomerService')

/** The shop of the supplier who is logged in. */
export const GetShopInfoSup = get<{ shopAffiDataId: string }, { IdStr: string }>('GetShopInfoSup')
export const DeleteSupplierCustomerPhoto = get<{ itemId: string; flieName: string }>(
  'DeleteSupplierCustomerPhoto',
)

export const GetCompanyQRCode = post<Record<string, never>, { CSQRCodeList?: string[] }>('GetCompanyQRCode')
