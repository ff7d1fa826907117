import { webService } from './call.ts'
import type { ProductListItem } from './goods.ts'

const { get } = webService('QorvWebService')

/** A promotion as lists show it. */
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

export const GetActivityInfo = get<
  {
    customerId: string
    dbkey: string
    /** The owner: a manufacturer or dealer. */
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
    /** The owner: a manufacturer or dealer. */
    ManufacturersId: string | undefined
  },
  ProductListItem[]
>('GetActivityProductListPage', { reply: 'record' })

/** A promotion with all its goods. */
export const GetActivityProductList = get<
  {
    dbkey: string
    /** The owner: a manufacturer or dealer. */
    mid: string | undefined
    customerId: string
    activityId: string
  },
  ActivityProductList
>('GetActivityProductList', { reply: 'record', timeout: 10_000 })

export const GetPromotionProductByJson = get<{ paraJson: PromotionProductQuery }, ProductListItem[]>(
  'GetPromotionProductByJson',
  { reply: 'record', timeout: 40_000 },
)

/** The name is this project's choice. All promotions of a seller. */
export const GetActivityList = get<
  {
    orderBy: ''
    pageSize: 1000
    pageIndex: 1
    dbkey: string
    customerId: string
    /** The owner: a manufacturer or dealer. */
    ManufacturersId: string | undefined
  },
  ActivitySummary[]
>('GetActivityList', { reply: 'record' })
