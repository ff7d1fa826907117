import { ajax, webService } from './call.ts'
import type { ProductDetail, ProductUnit, SpecGroups } from './goods.ts'
import type { CategoryNode } from './goodsLists.ts'

const { get, post } = webService('QorvWebService')

/** Goods as their seller looks for them. Every value travels as a text. */
export interface SupplyProductQuery {
  content: string
  orderBy: typeof supplyOrder
  pageSize: '20' | '3'
  pageIndex: string
  categoryId: string
  labelId: string
  brandId: string
  dbkey: string
  manufacturersId: string | undefined
  /** "1" on the shelf, "0" off it, "2" all. */
  isPutaway: '0' | '1' | '2'
  /** "1" the manufacturer's own, "0" those of dealers, "2" all. */
  isCustomerProduct: '0' | '1' | '2'
  startDate: string
  endDate: string
  /** By the time of creation: "1" the oldest first, "2" the newest. */
  createTimeOrder: '0' | '1' | '2'
  /** "true": the specifications of a product are one row. */
  isPack: 'true' | 'false'
  /** Only these, joined by commas. */
  productIdStr?: string
}

/** The name is this project's choice. By their place in the shop, then the newest first. */
export const supplyOrder = 'orderIndexDesc'

export interface SupplyProductListItem {
  IdStr: string
  Name: string
  ModelNum?: string
  ProductCode?: string
  MarketPrice: number
  UnitName?: string
  StockQty?: number
  SpecCount?: number
  PromotionName?: string
  ImgWebUrl?: string
  /** Whose product it is. */
  ProductCustomerId?: string
  /** The presale or flash sale that is running. */
  SalePressll?: {
    State?: number
    Type?: number
    StartTime?: string
    EndTime?: string
    PresellPrice?: number
  }
  ShareProductData?: ProductDetail['ShareProductData']
  SaleQtyText?: string
  MonthSalesNumText?: string
  ShopName?: string
  RecordCount: number
}

export const GetProductPageSupplierList = get<{ paraJson: SupplyProductQuery }, SupplyProductListItem[]>(
  'GetProductPageSupplierList',
  { reply: 'record', timeout: 40_000 },
)

/** What a level of customers, or one customer, pays. */
export interface SupplyPrice {
  Id: string
  IsOrder: boolean
  OrderPrice: number
  IsAllowPriceName?: boolean
  IsSystemPriceAllow?: boolean
  PriceName?: string
}

/** A product with all that its seller's page shows. */
export interface SupplyProductDetail extends SpecGroups {
  IdStr: string
  Name: string
  ModelNum?: string
  ProductCode?: string
  Barcode?: string
  CategoryName?: string
  BrandName?: string
  LabelName?: string
  IsPutaway?: boolean
  IsOrder?: boolean
  CustomType?: number
  /** Sent back as `affid` when another specification is asked for. */
  affiliationId?: string
  CustomerId?: string
  ActivityId?: string
  UnitName?: string
  MarketPrice: number
  CostPrice: number
  CargoPeriodContent?: string
  /** The price is given on request, and the cost price is hidden. */
  AffidataIsAllowPriceName?: boolean
  ShareProductData?: ProductDetail['ShareProductData']
  ProductUnitDataList?: Pick<ProductUnit, 'Name' | 'LoadingFee'>[]
  InventoryCount?: number
  StockQty?: number
  StockInventoryList?: { RoomName: string; FactQty: number; StockQty: number }[]
  StockNameAcross?: string
  StockQtyAcross?: number
  SaleQtyText?: string
  MonthSalesNumText?: string
  PromotionName?: string
  PromotionContent?: {
    RuleName: string
    RuleType?: number
    IsMultiselect?: boolean
    RuleContentList?: string[]
    DepositCategoryName?: string
  }
  SalePressll?: {
    IdStr: string
    Title?: string
    PresellPrice: number
    UnitName0?: string
    StartTime: string
    EndTime: string
    StateValue?: string
  }
  ProductImgList?: { ImgWebUrl: string; SaveName?: string }[]
  AttachmentList?: { SaveName?: string; ImgWebUrl?: string }[]
  VRUrl?: string
  ProductLevel_mid?: (SupplyPrice & { LevelName: string })[]
  ProductCustomer_mid?: (SupplyPrice & { CustomerName: string })[]
  ProductCustomerItemDataList?: { Name: string; Value: string }[]
}

export const GetProductSuDetail = post<
  {
    Pid: string
    ManufacturersId: string | undefined
    SpecData: string
    affid: string
    dbkey: string
    SystemUserId: string | undefined
    imgUrl: string
  },
  SupplyProductDetail[]
>('GetProductSuDetail', { reply: 'record' })

/** Whether dealers may not change the prices of their manufacturer's goods. */
export const GetProhibitAgencyEditPrice = ajax('Rebate').get<
  Record<string, never>,
  { IsProhibitAgencyEditPrice?: boolean }
>('GetProhibitAgencyEditPrice')

/** The seller's categories, for its staff. Customers see only those that hold goods for them. */
export const GetSuCategoryList = get<
  {
    dbkey: string
    /** The top manufacturer, and the owner: a manufacturer or dealer. */
    manufacturersId: string | undefined
    affiDataId: string | undefined
    isEdit: boolean
  },
  { menus?: CategoryNode[] }
>('GetSuCategoryList', { reply: 'record' })

/** The name and the fields are this project's choice. Takes a product out of the shop for good. */
export const DeleteProduct = post<{ dbkey: string; Pid: string; SystemUserId: string | undefined }>(
  'DeleteProduct',
)
