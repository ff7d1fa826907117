import { ajax } from './call.ts'
import type { FloorItem } from './floor.ts'
import type { PresellTypeCode, ProductListItem, ProductUnit, SpecGroups } from './goods.ts'
import type { PresellUnitEntry } from './PresellOrder.ts'

const { get, post } = ajax('Product')

export interface GoodsForPresellQuery {
  Search: string
  CategoryIds: string
  BrandIds: string
  LabelIds: string
  /** True: each specification is a row of its own. */
  IsPCProductShowSKU: boolean
  /** 0 all, 1 in stock, 2 out of stock. */
  IsStock: 0 | 1 | 2
  /** 0 all, 1 on the shelf, 2 off the shelf. */
  IsPutaway: 0 | 1 | 2
  PageCount: string
  PageIndex: number
}

/** Goods for a presale order. `CartCount`: how many of them the presale list holds. */
export interface GoodsForPresell extends ProductListItem {
  SpeValue?: string
  UnitList?: PresellUnitEntry[]
}

export const GetProductList_C = post<GoodsForPresellQuery, { Items: GoodsForPresell[] }>('GetProductList_C')

/** What a first-level category shows beside its goods: the link of its poster, and brands. */
export interface CategoryOtherInfo extends Pick<FloorItem, 'Type' | 'ItemIdStr' | 'Value1'> {
  BrandList?: { IdStr: string; BrandImgUrl?: string; Name: string }[]
}

export const GetCategoryOtherInfo = get<{ id: string }, CategoryOtherInfo>('GetCategoryOtherInfo')

/** 0 goes well with a product, 1 an accessory that it can't be used without. */
export type MatchType = 0 | 1

/** Goods that are shown beside those that they match. */
export interface MatchProductItem {
  IdStr: string
  Name: string
  ImgNameUrl?: string
  MatchType: MatchType
  /** 100 is sold out. */
  SoldPercent?: number
  PromotionName?: string
  SpecsName?: string
  OldOrderPrice: number
  UnitName?: string
  IsShowMemberPrice?: boolean
  MemberPrice?: number
  /** Price on request: `PriceName` is shown instead of a price. */
  IsAllowPriceName?: boolean
  PriceName?: string
  IsSalesPresell?: boolean
  PresellType?: PresellTypeCode
  PresellPrice?: number
  PresellUnitName?: string
}

export const GetRecommandProductSimpleList = post<{ productId: string }, MatchProductItem[]>(
  'GetRecommandProductSimpleList',
  { encoding: 'query', timeout: 30_000 },
)

/** A matching product on the page where it is bought together with the main product. */
export interface PartMatchProduct extends MatchProductItem {
  /** The same for all specifications of a product. */
  AffiliationId: string
  IsMultiSKU?: boolean
  IsCanBuy?: boolean
  /** As many accessories as main products have to be ordered. */
  IsRequired?: boolean
  CartCount?: number
  UnitIdStr: string
  ProductUnitDataList?: ProductUnit[]
}

export interface PartMatchInfo {
  MainProduct: {
    IdStr: string
    Name: string
    ImgNameUrl?: string
    SpeValue?: string
    OldOrderPrice?: number
    UnitName?: string
    UnitIdStr: string
  }
  PartMatchProductList?: PartMatchProduct[]
}

export const GetPartMatchInfo = post<{ ProductId: string; UnitId: string }, PartMatchInfo>('GetPartMatchInfo')

/** The product that a choice of specifications leads to. */
export interface PartMatchPopInfo extends PartMatchProduct, Partial<SpecGroups> {
  MarketPrice?: number
  /** Of the smallest unit, for goods that come in several. */
  BasePrice?: number
  BaseUnitName?: string
  IsAllUnits?: boolean
  StockContent?: string
}

export const GetPartMatchProductInfoForPop = post<
  {
    MainProductId: string
    AffiliationId: string
    ProductId: string
    UnitId: string
    /** "" until the customer chooses a specification. */
    SpecData: string
  },
  PartMatchPopInfo
>('GetPartMatchProductInfoForPop')

export interface PartMatchCartLine {
  ProductId: string
  UnitId: string
  UnitCount: number
}

/** The main product comes first. */
export const AddCartPartMatch = post<{ Cartlist: (PartMatchCartLine & { IsMainProduct: boolean })[] }>(
  'AddCartPartMatch',
)

export const AddCartRecommandMatch = post<{ CartList: PartMatchCartLine[] }>('AddCartRecommandMatch')
