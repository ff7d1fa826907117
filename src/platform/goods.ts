import { webService } from './call.ts'

const { get, post } = webService('QorvWebService')

/** 1 presale, 3 flash sale. Arrives as a number or as its text. */
export type PresellTypeCode = 1 | 3 | '1' | '3'

/** 0 not started, 1 running. */
export type PresellStateCode = 0 | 1

/** One product as lists deliver it. */
export interface ProductListItem {
  IdStr: string
  Name: string
  /** The specification, in lists that show each one as a row. */
  SpeValue?: string
  ModelNum?: string
  ImgWebUrl?: string
  /** The field is this project's choice. A picture without background, to be placed in the picture of a room. */
  SceneImgUrl?: string
  /** The picture of the goods under the home's floors. */
  ImgNameUrl?: string
  ImgName?: string
  OldOrderPrice: number
  /** The usual price, while the goods are in a presale or flash sale. */
  NewOrderPrice?: number
  /** Price on request: `PriceName` is shown instead of a price. */
  IsAllowPriceName?: boolean
  PriceName?: string
  UnitName?: string
  /** The unit that a presale order's list counts in. */
  UnitIdStr?: string
  IsSalesPresell?: boolean
  PresellPrice?: number
  PresellType?: PresellTypeCode
  PresellState?: PresellStateCode
  /** Formatted for display. */
  PresellStartTimeStr?: string
  PresellUnitName?: string
  /** 0 to 100; 100 is sold out. */
  SoldPercent?: number
  /** How many are sold in a presale or flash sale, and when it ends. Both fields are this project's choice in lists. */
  PresellVirtualQty?: number
  PresellEndTime?: string
  PromotionName?: string
  /** 0 and 1 mean that there is nothing to choose. */
  SpecCount?: number | string
  /** How many of it, or of its specifications, are in the cart. */
  CartCount?: number
  /** The same for all specifications of a product. */
  AffiliationId?: string
  /** 1: a specification can be made to measure. */
  SPUCustomType?: number
  IsOrder?: boolean
  MinOrderCount?: number
  MaxOrderCount?: number
  IsShowMemberPrice?: boolean
  MemberPrice?: number
  SaleQtyText?: string
  MonthSalesNumText?: string
  ShopAffidataId?: string
  ShopName?: string
  /** Rows of the whole query, repeated on every row. */
  RecordCount?: number
}

/** The specification groups of a product, three lists in one order. */
export interface SpecGroups {
  SpecNameList: { id: string; value: string }[]
  /** The group's value in this product; may be missing for a group. */
  ProductSpecValueList: ({ id?: string; value?: string } | null)[]
  ProductSpecdateList: SpecValue[][]
}

export interface SpecValue {
  id: string
  value: string
  /** Made to measure: a material is chosen. */
  iscustom?: boolean
  /** Can be chosen together with what is chosen so far. */
  isrelease: boolean
}

export interface ProductUnit {
  IdStr: string
  Name: string
  /** The unit's name with its conversion in brackets. */
  ConversionUnitName: string
  Price: number
  Markprice: number
  LoadingFee?: number
}

export interface PromotionContent {
  PromotionId: string
  RuleName: string
  RuleContentList: string[]
  /** The promotion's shopping list, for products that are ordered through one. */
  CartPromotionMainId?: string
  /** The deposit category that has a promotion running. */
  DepositCategoryName?: string
}

/** One sellable product: a combination of specifications with all that its page shows. */
export interface ProductDetail extends SpecGroups {
  IdStr: string
  Name: string
  SpeValue?: string
  IsPutaway: boolean
  IsOrder: boolean
  CustomType?: number
  IsMatch?: boolean
  AffiliationId: string
  ShopAffidataId?: string
  ShopRealName?: string
  IsFacorites?: boolean
  FacoritesIdStr?: string
  PackageId?: number
  IsMultiActivity?: boolean
  ActivityId?: string
  IsSettingPartMatch?: boolean
  IsSettingRecommandMatch?: boolean
  VRUrl?: string

  ProductCode?: string
  ModelNum?: string
  Barcode?: string
  CategoryName?: string
  BrandName?: string
  BrandItemId?: string
  LabelName?: string
  Notes?: string
  ProductCustomerItemDataList?: { Name: string; Value: string }[]

  OldOrderPrice: number
  CusOrderPrice?: number
  MarketPrice?: number
  /** True hides the market price. */
  IsShowMarkPrice?: boolean
  IsAllowPriceName?: boolean
  PriceName?: string
  MemberPrice?: number
  IsShowMemberPrice?: boolean
  IsAllUnits?: boolean
  BasePrice?: number
  BaseUnitName?: string
  ShareProductData?: { SharePrice: number; IsAllowSharePriceName: boolean; SharePriceName: string }
  LoadingFee?: number

  UnitName?: string
  UnitIdStr?: string
  ProductUnitDataList?: ProductUnit[]
  MinOrderCount?: number
  MaxOrderCount?: number

  StockContent?: string
  StockContentAcross?: string
  SaleQtyText?: string
  MonthSalesNumText?: string
  CargoPeriodContent?: string

  IsSalesPresell?: boolean
  PresellType?: PresellTypeCode
  PresellState?: PresellStateCode
  SalesPresellIdStr?: string
  PromotionName?: string
  PressllTitle?: string
  PresellPrice?: number
  PresellStartTime?: string
  PresellEndTime?: string
  PresellStartTimeStr?: string
  ShipmentsStartTimeTxt?: string
  SoldPercent?: number
  PresellSoldQty?: number
  PresellVirtualQty?: number
  SaleCuCount?: number
  SaleCustomerList?: { AreaName: string; ReserveCustomerName: string; ReserveTime: string }[]
  IsAllSaleCustomer?: boolean

  PromotionContent?: PromotionContent
  ProductImgList?: { ImgWebUrl: string }[]
  /** Element 0 is the product's video. */
  AttachmentList?: { SaveName: string; ImgWebUrl: string }[]
  /** As in `ProductListItem`. */
  SceneImgUrl?: string
}

/** A coupon that a customer can claim for a product. */
export interface Coupon {
  IdStr: string
  CouponName: string
  /** 3 is a rate off the price; every other value an amount. */
  Type: number
  TypeName: string
  /** The order amount from which it can be used; 0 for any. */
  Threshold: number
  NominalValue: number
  /** Missing where it is no rate. */
  Discount?: number
  EffectiveTimeBeginStr: string
  EffectiveTimeEndStr: string
  /** 0: for all products. */
  IsProductOpen: number
  /** The field is this project's choice. The products that the coupon is for. */
  ProductIdStrList?: string[]
  /** How many the customer has claimed. */
  LeadQty: number
  MaxQty: number
}

/** A coupon that the customer holds, beside an order. */
export interface OrderCoupon extends Coupon {
  /** What it takes off this order; a rate is already turned into an amount. */
  CouponPrice: number
  /** Why it can't be used on this order; "" when it can. */
  NoCanUseMsg: string
}

/** A file that belongs to a record. */
export interface Attachment {
  IdStr: string
  /** `Id` and `ItemId` are numbers, for files without `IdStr` and `ItemIdStr`. */
  Id?: number
  ItemId?: number
  ItemIdStr?: string
  SaveName: string
  /** The name that it had when it was uploaded. */
  OldName: string
  /** In bytes. */
  Size: number
  ImgWebUrl: string
  ManufacturersId: string
  Category: number
}

export const GetProductSpecDataAjax = post<
  { mid: string; Pid: string; customerId: string; SpecData: string; affidataId: string },
  SpecGroups
>('GetProductSpecDataAjax', { reply: 'record' })

export interface ProductDetailQuery {
  Pid: string
  /** The fixed-price package that the product was opened from. */
  wid: string
  customerId: string
  SpecData: string
  affid: string
  mid: string | undefined
  promotionMainId?: string
  imgUrl: string
  isClient: boolean
  IsSeachNoStartSalesPresell: true
  Source: 2 | 3
}

/** Element 0 is the product. */
export const GetProductDetailNew = post<{ paramJson: ProductDetailQuery }, ProductDetail[]>(
  'GetProductDetailNew',
  {
    reply: 'record',
    timeout: 30_000,
  },
)

/** The product's lines in the cart. */
export const GetShopingAffiliationList = get<{ dbkey: string; customerId: string; pid: string }, object[]>(
  'GetShopingAffiliationList',
  { reply: 'record', timeout: 40_000 },
)

/** The materials for a specification that is made to measure. */
export interface CustomProductData {
  ProductData: { OldOrderPrice: number; UnitName: string }
  ProductSpecName: { Name: string }
  SpecDataList: { IdStr: string; Value: string; SpecImgUrl: string }[]
}

export const GetCustomProductData = get<
  {
    dbkey: string
    ManufacturersId: string | undefined
    pid: string
    SpecData: string
    affid: string
    custmerId: string
    specNameId: string
  },
  CustomProductData
>('GetCustomProductData', { reply: 'record' })

/** Whether a quantity can be reserved: `ReturnObj` is the quantity that can. */
export const checkSalePressQty = get<
  { dbkey: string; customerId: string; salePressId: string; saleCount: string },
  number
>('checkSalePressQty')

/** The name and the fields are this project's choice. The long description of a product, as rich text. */
export const GetProductDescription = get<{ mid: string | undefined; pid: string }>('GetProductDescription', {
  reply: 'text',
  verbatim: true,
})

/** The name and the fields are this project's choice. What a distributor earns on a product, and how many were sold this month. */
export const GetProductRuleOrSale = get<
  { mid: string | undefined; customerId: string; pid: string; isSalesPresell: boolean; price: string },
  { IncomeText?: string; SaleQtyText?: string }
>('GetProductRuleOrSale')
