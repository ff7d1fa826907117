import { webService } from './call.ts'

const { get } = webService('QorvWebService')

export interface VisitedProduct {
  ProductIdStr: string
  ProductName: string
  ImgWebUrl?: string
  /** A salesman has sent the product to this visitor since the visit. */
  IsReturn?: boolean
  MarketPrice?: number
  Product?: { SpeValue?: string }
}

/** A customer who looked at goods. */
export interface VisitorRecord {
  CustomerId: string
  CustomerName: string
  LinkmanPhone?: string
  LevelName?: string
  ImgWebUrl?: string
  /** The time of a visit in the last seven days, formatted for display. */
  VisitTimeStr?: string
  /** The time of an older visit: "2026-07-03 09:30:00" */
  LastVisitTime?: string
  ProductTotalCount: number
  ProductRecordList?: VisitedProduct[]
}

interface VisitorQuery {
  mid: string | undefined
  /** The id of the account that asks, not of the owner. */
  affidataId: string | undefined
  content: ''
  pageSize: number
  pageIndex: number
}

export const GetVisitorRecordSevenDays = get<VisitorQuery, VisitorRecord[]>('GetVisitorRecordSevenDays')

export const GetVisitorHistoryRecord = get<VisitorQuery, VisitorRecord[]>('GetVisitorHistoryRecord')

/** What a visitor looked at on one day. `VisitTimeStr` is the day. */
export type VisitedDay = Omit<VisitorRecord, 'CustomerName'>

export interface VisitorHeader {
  /** The customer's own picture; `ImgWebUrl` is the one that the seller has of them. */
  avatarUrl?: string
  ImgWebUrl?: string
  CustomerName?: string
  LinkmanPhone?: string
  /** How many products were looked at. */
  AllCounts?: number
}

interface VisitorDetailQuery {
  mid: string | undefined
  /** The owner: a manufacturer or dealer. */
  affidataId: string | undefined
  customerId: string
  /** "2026-07-03", or "" for all days. */
  seachDate: string
  pageSize: number
  pageIndex: number
}

export const GetCustomerVisitProductDailyList = get<VisitorDetailQuery, VisitedDay[], unknown, VisitorHeader>(
  'GetCustomerVisitProductDailyList',
)

/** What a customer did with one product, all in all. */
export interface ProductStatistics {
  ProductIdStr: string
  ProductName: string
  ImgWebUrl?: string
  MarketPrice?: number
  Product?: { SpeValue?: string }
  ProductBrowseNum?: number
  ProductBuyNum?: number
  /** In yuan. */
  ProductBuyAmount?: number
  ProductBuyQuantity?: number
}

export const GetCustomerVisitOrBuyProductList = get<
  VisitorDetailQuery & {
    /** 1 what was looked at, 2 what was bought. */
    type: 1 | 2
  },
  ProductStatistics[]
>('GetCustomerVisitOrBuyProductList')
