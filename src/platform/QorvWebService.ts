import type { AccountTypeCode, PackageSetting } from './records.ts'
import { webService } from './call.ts'
import type {
  Attachment,
  CategoryNode,
  KeptProduct,
  ProductDetail,
  ProductListItem,
  LinkedGoodsQuery,
  ProductListQuery,
  SaleListQuery,
  SpecGroups,
} from './goods.ts'
import type {
  ActivityInfo,
  ActivityProductList,
  ActivitySummary,
  PromotionProductQuery,
} from './promotion.ts'
import type { AttachmentCategory } from './uploads.ts'

const { get, post } = webService('QorvWebService')

/** The custom features that a manufacturer has switched on. */
export interface NonStandardFlags {
  IsLifeHouse?: boolean
  IsWholeHouse?: boolean
  IsSupportPointInput?: boolean
  IsFixPricePackage?: boolean
  IsWHPackage?: boolean
  IsAllowDownLoadProductVideo?: boolean
  IsPromotionTools?: boolean
  IsOrderCertification?: boolean
  IsPerformanceRebate?: boolean
  IsCustomerAssignment?: boolean
  IsTarnelDeliver?: boolean
  IsCustomerMultipleStaff?: boolean
  IsMemberCard?: boolean
  IsKovo?: boolean
  IsCustomerPemba?: boolean
  IsEmptyAccount?: boolean
  IsCanSelectNoActiveProductSpec?: boolean
  IsNewCrm?: boolean
  /** The field is this project's choice. The decorated home is drawn edge to edge. */
  IsAllowHomeFullDisplay?: boolean
  /** The field is this project's choice. Shops show their logo, telephone and address. */
  IsShowShopInformation?: boolean
  IsDeliver?: boolean
}

export const GetNonStandardCheckPower = get<{ mid: string }, NonStandardFlags>('GetNonStandardCheckPower', {
  reply: 'record',
  anyone: true,
})

export const GetPackageSetting = get<{ mid: string }, PackageSetting>('GetPackageSetting', {
  reply: 'record',
  anyone: true,
})

/** `Result` tells whether the manufacturer keeps the older category page. */
export const IsUseOldCategoryListStyle = get<{ mid: string; affidataId: string; wxSmallAppId: string }>(
  'IsUseOldCategoryListStyle',
  { anyone: true },
)

/** A control that the account may not use. */
export interface ControlRestriction {
  controlId: string
  isDisble: unknown
  controtype: unknown
}

export const GetPageckPower = post<
  { dbkey: string; sysUserId: string; jsonData: unknown[] },
  ControlRestriction[],
  { IsAIWoodSetting?: unknown }
>('GetPageckPower', { timeout: 10_000 })

export interface AddressComponent {
  province?: string
  city?: string
  district?: string
  township?: string
}

export const GetAddressM = get<
  { longitude: number; latitude: number; manuId: string },
  { regeocode?: { addressComponent: AddressComponent; formatted_address: string } }
>('GetAddressM', { reply: 'record' })

/** The same without a manufacturer; empty where there is no address. */
export const GetAddress = get<
  { longitude: number; latitude: number },
  { regeocode?: { addressComponent: AddressComponent; formatted_address: string } }
>('GetAddress', { reply: 'record' })

/** A registered company. */
export interface Company {
  name: string
  /** The number of its business licence. */
  creditNo: string
}

/** Companies by a part of their name. */
export const GetEnterpriceValue = get<
  { ManufacturersId: string | undefined; affidataId: string | undefined; value: string },
  { Result: boolean; Data?: Company[] }
>('GetEnterpriceValue', { reply: 'record' })

/** Whether customers need a region and an address. `affidataId` is who asks. */
export const GetAllowRequiredCustomerAddress = get<{
  mid: string | undefined
  affidataId: string | undefined
}>('GetAllowRequiredCustomerAddress', { reply: 'text', done: /^True$/ })

export interface ProvinceItem {
  ProvinceValue: string
  ProvinceName: string
  CityList: {
    CityValue: string
    CityName: string
    AreaList: { AreaValue: string; AreaName: string }[]
  }[]
}

export const GetAllRegionList = get<Record<string, never>, ProvinceItem[]>('GetAllRegionList', {
  reply: 'record',
})

export const GetProductSpecDataAjax = post<
  { mid: string; Pid: string; customerId: string; SpecData: string; affidataId: string },
  SpecGroups
>('GetProductSpecDataAjax', { reply: 'record' })

export const GetCategoryList = get<{ dbkey: string; customerId: string }, { menus: CategoryNode[] }>(
  'GetCategoryList',
  {
    reply: 'record',
  },
)

/** What one shop sells, by category. */
export const GetShopCategoryList = get<
  { manufacturersId: string; customerId: string; shopAffiDataId: string },
  CategoryNode[]
>('GetShopCategoryList')

/** One first-level category with what is below it. */
export const GetCategoryChildList = get<
  { dbkey: string; customerId: string; categoryId: string },
  { menus?: CategoryNode[] }
>('GetCategoryChildList', { reply: 'record' })

export const GetProductPageUserList = get<
  { paramJson: ProductListQuery | LinkedGoodsQuery },
  ProductListItem[]
>('GetProductPageUserList', { reply: 'record' })

/** Goods that somebody who looks at this product may like. `categoryId`: of the list that it was found in, or "". */
export const GetGuessLikeProductList = post<
  {
    manufacturersId: string | undefined
    customerId: string
    productId: string
    categoryId: string
    pageSize: 10
    pageIndex: number
  },
  ProductListItem[]
>('GetGuessLikeProductList', { reply: 'record' })

/** The same for a picture search, whose matches are too long for an address. */
export const FindProductsByPicture = post<{ paramJson: ProductListQuery }, ProductListItem[]>(
  'GetProductPageUserList',
  { reply: 'record', timeout: 40_000 },
)

/** The name and the fields are this project's choice. Goods of presales and flash sales. */
export const GetSalesPresellPageUserList = get<{ paramJson: SaleListQuery }, ProductListItem[]>(
  'GetSalesPresellPageUserList',
  { reply: 'record' },
)

/** A brand or label by which goods are filtered. */
export interface ProductSign {
  IdStr: string
  Name: string
  /** False: not the dealer's own. */
  IsAgency?: boolean
}

interface SignQuery {
  dbkey: string
  /** The top manufacturer. */
  manufacturersId: string | undefined
  /** The owner. */
  affiDataId: string | undefined
  isEdit: boolean
}

export const GetSuBrandList = get<SignQuery, ProductSign[]>('GetSuBrandList', { reply: 'record' })

export const GetSuLabelList = get<SignQuery, ProductSign[]>('GetSuLabelList', { reply: 'record' })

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

/** One visit of the customer to a product's page. */
export interface ProductFootmark extends KeptProduct {
  ProductVisitRecordIdStr: string
  /** The day, as it is shown. */
  VisitDate: string
}

export const GetProductFootmarks = get<
  { manufacturersId: string | undefined; customerId: string; pageIndex: number; pageSize: 10 },
  ProductFootmark[]
>('GetProductFootmarks', { reply: 'record' })

/** The name is this project's choice. Forgets one visit. */
export const DeleteProductFootmark = post<{
  manufacturersId: string | undefined
  customerId: string
  productVisitRecordId: string
}>('DeleteProductFootmark')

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

/** What a viewer's shares say and show. Flags may be truth values or the texts "true" and "false". */
export interface ShareSettings {
  contactor?: string
  phone?: string
  /** The salesman credited with the viewer's shares. */
  staffId?: string
  isShowPrice?: boolean | string
  isShowMarkPrice?: boolean | string
  isAllowShare?: boolean | string
  IsShowAiShoppingGuideBtn?: boolean | string
  AiShoppingGuideBtnName?: string
  IsHideDefaultLogisticsCompany?: boolean | string

  // On the supply side: the background of shop shares.
  /** A file in the owner's folder. */
  shopShareBgImg?: string
  shopShareBgImgWebUrl?: string
  /** The platform's own, a path under the web host. */
  shopShareDefaultBgImg?: string
}

/** The name and the fields are this project's choice. The share settings of the ordering side. */
export const GetShareSettingsClient = get<
  {
    mid: string | undefined
    cid: string | undefined
    customerId: string
    LogingType: AccountTypeCode | undefined
    SystemUserId: string | undefined
  },
  ShareSettings
>('GetShareSettingsClient', { reply: 'record' })

/** The share settings of the supply side, of the account or of one of its staff. */
export const GetShareSettingsSu = get<
  {
    mid: string | undefined
    cid: string | undefined
    LogingType: AccountTypeCode | undefined
    SystemUserId: string | undefined
  },
  ShareSettings
>('GetShareSettingsSu', { reply: 'record' })

/** A salesman sent products to somebody who had looked at them. */
export const AddVisitReturnRecord = post<{
  mid: string | undefined
  affidataId: string | undefined
  customerId: string
  /** Products, separated by commas. */
  pids: string
}>('AddVisitReturnRecord')

/** The name and the fields are this project's choice. WeChat's browser lets a page share once its address is signed. */
export const GetWeixinJsConfig = get<
  { mid: string | undefined; cid: string | undefined; url: string },
  { appId: string; timestamp: number; nonceStr: string; signature: string }
>('GetWeixinJsConfig', { reply: 'record' })

/** `ReturnObj`: how many service messages are unread; `ReturnObj2`: whether the manufacturer offers the service. */
export const GetKefuNotReadMsgCount = get<
  {
    dbkey: string
    affidataId: string | undefined
    systemUserId: string | undefined
    isSupply: boolean
  },
  number,
  boolean
>('GetKefuNotReadMsgCount')

/** The files of a record. */
export const GetAttachList = get<
  {
    dbkey: string
    itemId: string
    category: AttachmentCategory
    flag: string
    ManufacturersId: string | undefined
    isAffId: boolean
  },
  Attachment[]
>('GetAttachList', { reply: 'record' })

/** Deletes a file of a record. */
export const Deletefile = get<{ dbkey: string; Id: string; ManufacturersId: string | undefined }>(
  'Deletefile',
  { reply: 'text', done: /^True$/ },
)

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

export const GetActivityInfo = get<
  {
    customerId: string
    dbkey: string
    /** The owner. */
    ManufacturersId: string | undefined
    ActivityId: string
  },
  ActivityInfo
>('GetActivityInfo', { reply: 'record' })

export const GetActivityProductListPage = get<
  {
    dbkey: string
    customerId: string
    /** Spelled so by the platform. */
    pageSeize: 10
    pageIndex: number
    ActivityId: string
    /** The owner. */
    ManufacturersId: string | undefined
  },
  ProductListItem[]
>('GetActivityProductListPage', { reply: 'record' })

/** A promotion with all its goods. */
export const GetActivityProductList = get<
  { dbkey: string; /** The owner. */ mid: string | undefined; customerId: string; activityId: string },
  ActivityProductList
>('GetActivityProductList', { reply: 'record', timeout: 10_000 })

export const GetPromotionProductByJson = get<{ paraJson: PromotionProductQuery }, ProductListItem[]>(
  'GetPromotionProductByJson',
  { reply: 'record', timeout: 40_000 },
)

/** The name is this project's choice. All promotions of the owner. */
export const GetActivityList = get<
  {
    orderBy: ''
    pageSize: 1000
    pageIndex: 1
    dbkey: string
    customerId: string
    /** The owner. */
    ManufacturersId: string | undefined
  },
  ActivitySummary[]
>('GetActivityList', { reply: 'record' })

/** The owner's member cards. */
export const GetMemberCardList = get<
  { manufacturersId: string | undefined; dbkey: string },
  { IdStr: string; Name: string }[]
>('GetMemberCardList', { timeout: 30_000 })

/** A room that goods are tried in. */
export interface DefaultScene {
  /** As large as a phone shows it. */
  ImgWebUrlM: string
}

/** Nothing when the account has none. */
export const GetDefaultSceneNew = get<{ dbkey: string; systemUserId: string | undefined }, DefaultScene>(
  'GetDefaultSceneNew',
  { reply: 'record' },
)

/** The name is this project's choice. The kinds of rooms, as a tree like that of the goods. */
export const GetSceneCategoryList = get<{ dbkey: string }, { menus: CategoryNode[] }>(
  'GetSceneCategoryList',
  {
    reply: 'record',
  },
)

export interface ScenePicture extends DefaultScene {
  IdStr: string
  Name?: string
}

/** The name is this project's choice. The rooms of one kind; those of the account itself have the category "0". */
export const GetScenePictureList = get<
  {
    dbkey: string
    systemUserId: string | undefined
    categoryId: string
    pageIndex: number
    pageSize: number
  },
  ScenePicture[]
>('GetScenePictureList', { reply: 'record' })

export const GetMyWorkplace = get<
  { mid: string; systemId: string | undefined },
  { IsShowShopPromotion?: boolean }
>('GetMyWorkplace', { reply: 'record' })
