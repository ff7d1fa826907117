import { ajax, type PagedList } from './call.ts'
import type { SpecGroups } from './goods.ts'

const { get, post } = ajax('WHPackage')

/** A category of linked packages. */
export interface LinkagePackageCategory {
  IdStr: string
  Name: string
  ImgUrl?: string
}

export const GetCategoryList = get<Record<string, never>, LinkagePackageCategory[]>('GetCategoryList')
export const GetSlideShowList = get<Record<string, never>, { SlideImgUrl?: string }[]>('GetSlideShowList')

export interface LinkagePackageSummary {
  IdStr: string
  Title: string
  ShortTitle?: string
  FirstImageUrl?: string
  /** What it costs at least. */
  Price: number
  MarketPrice: number
}

export const GetPackageList = post<
  {
    /** "" for all. */
    CategoryId: string
    PageIndex: number
    PageCount: number
  },
  PagedList<LinkagePackageSummary>
>('GetPackageList')

/** Goods that can stand in a group. The specifications come only when they are to be chosen. */
export interface LinkageGroupProduct extends Partial<SpecGroups> {
  ProductIdStr: string
  /** The same for all specifications of a product. */
  AffiliationId: string
  ProductName: string
  ImgNameUrl?: string
  UnitName: string
  /** "" when there is nothing to choose. */
  SpecsName?: string
  SpecCount: number
  UnitPrice: number
  UnitMarketPrice: number
  /** The least that the package takes of it, and what it starts with. */
  Count?: number
}

export interface LinkagePackageGroup {
  IdStr: string
  Name: string
  /** How many products it offers. One of them is taken. */
  AffiProCount: number
  IsRequired: boolean
  GroupDefaultProduct?: LinkageGroupProduct
}

export interface LinkagePackageInfo {
  IdStr: string
  Title: string
  ShortTitle?: string
  Price: number
  VRUrl?: string
  ImageList?: { ImgUrl?: string }[]
  GroupList: LinkagePackageGroup[]
  /** Whether quantities can be changed. */
  IsUpdateOrderCount: boolean
}

export const GetPackageInfo = post<{ id: string }, LinkagePackageInfo>('GetPackageInfo', {
  encoding: 'query',
})

export const GetGroupPackageProductList = post<{ groupId: string }, LinkageGroupProduct[]>(
  'GetGroupPackageProductList',
  { encoding: 'query' },
)

export const GetPackageProductInfoForPop = post<
  {
    Wid: string
    GroupId: string
    AffiliationId: string
    ProductId: string
    /** "12-34,56-78,": ids of specification groups, each with its chosen value; "" for the product's own. */
    SpecData: string
    /** False while the product is shown as it is, true once a specification was chosen. */
    isAjax: boolean
  },
  LinkageGroupProduct
>('GetPackageProductInfoForPop')

export interface PackageBuyEntry {
  ProductId: string
  Count: number
  GroupId: string
}

/**
 * Whether the package sells this selection. `State` 0 yes, 1 it is off sale, 2 the quantities don't fit, 3 some goods are
 * off sale, 4 it has changed since it was loaded, others: `Message` says it.
 */
export const CheckSubmitPackageProduct = post<{ Wid: string; PackageBuyList: PackageBuyEntry[] }>(
  'CheckSubmitPackageProduct',
)
