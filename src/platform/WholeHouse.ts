import { ajax, type PagedList } from './call.ts'

const { get, post } = ajax('WholeHouse')

/** What stands above the list of whole-house packages. */
export interface WholeHouseHome {
  WholeHouseSlideShowList?: { SlideImgUrl: string }[]
  WholeHouseStyleList?: { IdStr: string; Name: string }[]
}

export const GetWholeHouse = get<Record<string, never>, WholeHouseHome>('GetWholeHouse')

export interface WholeHouseListItem {
  IdStr: string
  Title: string
  FirstImageUrl?: string
  StyleName?: string
  WholeHousePrice: number
  /** How many schemes there are to choose from. */
  ProgrammeCount: number
  DesignerName?: string
  DesignerImgUrl?: string
}

export const WholeHouseList = post<
  {
    /** "0" for all. */
    StyleId: string
    PageIndex: number
    PageCount: number
  },
  PagedList<WholeHouseListItem>
>('WholeHouseList')

export interface WholeHouseLine {
  ProductIdStr: string
  ProductCode?: string
  ProductName: string
  SpecNameValue?: string
  UnitName?: string
  ImgUrl?: string
  IsCanBuy: boolean
  /** The quantity in a scheme, or of an extra. */
  OrderCount: number
  /** The price of one; only extras have it. */
  OldOrderPrice?: number
}

/** One way to furnish an area. */
export interface WholeHouseScheme {
  Name: string
  IsUnEnable: boolean
  /** What is paid, and what it was before the discount. */
  PackagePrice: number
  OldPackagePrice: number
  IsShowOriginalPrice: boolean
  ProductList?: WholeHouseLine[]
}

export interface WholeHouseArea {
  IdStr: string
  Name: string
  /** Stands before "选1". */
  PackageType?: string | number
  PackageList?: WholeHouseScheme[]
}

export interface WholeHouseDetail {
  IdStr: string
  Title: string
  DesignerName?: string
  DesignerImgUrl?: string
  Describe?: string
  VRUrl?: string
  ImageList?: { ImgUrl: string }[]
  ProductAreaList?: WholeHouseArea[]
  OtherProductList?: WholeHouseLine[]
}

/** Nothing when there is no such package. */
export const WholeHouseInfo = post<{ id: string }, WholeHouseDetail>('WholeHouseInfo', { encoding: 'query' })

export interface WholeHouseOrderLine {
  ProductId: string
  OrderCount: number
}

/** `ProListStr` is the JSON text of the `WholeHouseOrderLine`s. */
export const AddWholeHouseOrder = post<
  { OrderSource: 3; OrderId: string; WId: string; ReceiveAddressId: string; ProListStr: string },
  { OrderIdStr: string; NewSumPrice: number; OrderNo: string }
>('AddWholeHouseOrder')
