import { ajax, type PagedList } from './call.ts'
import type { SpecGroups } from './goods.ts'

const { get, post } = ajax('FixPricePackage')

/** A style that fixed-price packages are sorted by. */
export interface FixPackageStyle {
  IdStr: string
  Name: string
  ImgUrl?: string
}

export const GetStyleList = get<Record<string, never>, FixPackageStyle[]>('GetStyleList')

export interface FixPackageSummary {
  IdStr: string
  Title: string
  ShortTitle?: string
  FirstImageUrl?: string
}

export const GetPackageList = post<
  {
    /** "" for all. */
    StyleId: string
    PageIndex: number
    PageCount: number
  },
  PagedList<FixPackageSummary>
>('GetPackageList')

/** Goods that a package offers one by one, each at its fixed price. */
export interface FixPackageProduct {
  ProductIdStr: string
  /** The same for all specifications of a product. */
  AffiliationId: string
  IsCanBuy: boolean
  ImgUrl?: string
  ProductName: string
  FixPrice: number
  UnitMaxMarketPrice: number
}

export interface FixPackageInfo {
  Title: string
  /** Pictures for the button that opens the goods sold together; only the first is shown. */
  MatchButtonImageList?: { ImgUrl: string }[]
  VRUrl?: string
  /** Rich text whose markup is written as entities. */
  DescriptionWebUrl?: string
  FixProductList: FixPackageProduct[]
}

export const GetPackageInfo = post<{ id: string }, FixPackageInfo>('GetPackageInfo', { encoding: 'query' })

/** One of the goods that a package sells only together. */
export interface CombProduct extends FixPackageProduct {
  /** 0: there is nothing to choose. */
  SpecNameCount: number
  UnitMinMarketPrice: number
}

/** The goods that are sold only together. `FixPrice` is the price of the whole package, repeated on each. */
export const GetPackageCombProductList = post<{ id: string }, CombProduct[]>('GetPackageCombProductList', {
  encoding: 'query',
})

/** The product that fits the specifications chosen so far. */
export interface PackageSpecPopup extends SpecGroups {
  ProductIdStr: string
  ImgUrl?: string
  ModelNum?: string
  ProductName: string
  UnitName: string
  FixPrice: number
  UnitMarketPrice: number
  UnitMinMarketPrice: number
  UnitMaxMarketPrice: number
}

export const GetPackageProductInfoForPop = post<
  {
    Wid: string
    AffiliationId: string
    /** The product that was shown before this choice; missing at first. */
    ProductId?: string
    /** "12-34,56-78,": ids of specification groups, each with its chosen value. */
    SpecData: string
    /** False for goods that are bought together. */
    IsFixed: boolean
  },
  PackageSpecPopup
>('GetPackageProductInfoForPop')
