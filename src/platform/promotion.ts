import type { ProductListItem } from './goods.ts'

/** One promotion among others. */
export interface ActivitySummary {
  Id: string
  Name: string
  StateName: string
  BeginTime: string
  EndTime: string
  ImgWebUrl: string
}

/** One rule of an activity, with a text for each of its steps. */
export interface ActivityRule {
  RuleName: string
  StateName: string
  /** Spelled so by the platform. */
  BeignTime: string
  EndTime: string
  RuleContent: string[]
  /** False: all of its gifts are given. */
  IsMultiselect?: boolean
}

export interface ActivityInfo extends ActivitySummary {
  /** Rich text whose markup arrives as character entities. */
  DescriptionWebUrl?: string
  /** Its goods are bought through a shopping list of their own. */
  IsMultiActivity: boolean
  CartPromotionMainId: string
  /** The only deposit category that pays for it; "" when any does. */
  DepositCategoryName?: string
  OrderPromotionList?: ActivityRule[]
  SubActivityList?: ActivitySummary[]
}

/** A running promotion with all its goods, which carry their id as `Id`. */
export interface ActivityProductList {
  /** "满赠" marks gifts. */
  SalesTypeStr: string
  Name: string
  BeginTime: string
  EndTime: string
  ActivityContent?: string[]
  /** 4: gifts whose texts are whole sentences. */
  Category: number
  IsMultiActivity: boolean
  PromotionMainId: string
  CartPromotionMainId: string
  ProductList: (Omit<ProductListItem, 'IdStr'> & { Id: string })[]
}

export interface PromotionProductQuery {
  content: string
  /** What was changed last comes first. The value is this project's choice. */
  orderBy: 'updateTimeDesc'
  pageSize: 20
  pageIndex: number
  CategoryId: string
  LabelId: string
  BrandId: string
  dbkey: string
  customerId: string
  isSelectList: false
  ActivityId: string
  /** "true": a product with several specifications is one row. */
  isPack: 'true' | 'false' | ''
}
