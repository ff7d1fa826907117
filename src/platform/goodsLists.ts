import { webService } from './call.ts'
import type { PresellStateCode, PresellTypeCode, ProductListItem } from './goods.ts'

const { get, post } = webService('QorvWebService')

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
>('GetProductPageUserList', { reply: 'record', timeout: 40_000 })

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

/** Finds goods by a picture. The same method as `GetProductPageUserList`, but by POST: `imgHash` is too long for an address. */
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
  /** False: the manufacturer's, not the dealer's own. */
  IsAgency?: boolean
}

interface SignQuery {
  dbkey: string
  /** The top manufacturer. */
  manufacturersId: string | undefined
  /** The owner: a manufacturer or dealer. */
  affiDataId: string | undefined
  isEdit: boolean
}

export const GetSuBrandList = get<SignQuery, ProductSign[]>('GetSuBrandList', { reply: 'record' })

export const GetSuLabelList = get<SignQuery, ProductSign[]>('GetSuLabelList', { reply: 'record' })

/** A category with its branch. `menus` is "" where there is none. */
export interface CategoryNode {
  id: string
  name: string
  menus: CategoryNode[] | ''
  /** In lists for editing: "True" when the categories below it are shown. */
  release?: string
  /** "False": the manufacturer's, not the dealer's own. */
  isAgency?: string
  /** "True" when the branch goes down three levels. */
  isChild?: string
  categoryImgUrl?: string
  /** "Null" when there is no such picture. */
  originalCategoryImg?: string
  originalCategoryImgUrl?: string
  categoryPosterImgUrl?: string
}

export type ProductSortKey =
  | 'default'
  | 'priceAsc'
  | 'priceDesc'
  | 'salesAsc'
  | 'salesDesc'
  | 'monthSalesAsc'
  | 'monthSalesDesc'
  | 'stockAsc'
  | 'stockDesc'

export interface ProductListQuery {
  content: string
  orderBy: ProductSortKey
  pageSize: string
  pageIndex: string
  categoryId: string
  labelId: string
  brandId: string
  dbkey: string
  customerId: string
  productIdStr: string
  /** 0 all, 1 in stock, 2 out of stock. */
  isStock: '0' | '1' | '2'
  /** "true": a product with several specifications is one row. */
  isPack: 'true' | 'false'
  imgHash: string
  isSeachCount: 'false'
  IsSeachNoStartSalesPresell: true
  /** Only the goods of this shop. */
  shopAffiDataId?: string
  /** Only what takes part in a promotion. The field's name is this project's choice. */
  isPromotion?: 'true'
}

/** The query for the goods of a shared link. Some fields have other names or types than in `ProductListQuery`. */
export interface LinkedGoodsQuery extends Pick<
  ProductListQuery,
  'content' | 'orderBy' | 'dbkey' | 'customerId' | 'productIdStr' | 'isPack'
> {
  pageSize: number
  pageIndex: number
  CategoryId: string
  LabelId: string
  BrandId: string
  isStock: 0
}

/** What a list of presales and flash sales is narrowed by, beside the goods themselves; "-1" is all. */
export interface SaleListQuery extends ProductListQuery {
  shopState: '-1' | `${PresellStateCode}`
  shopType: '-1' | `${PresellTypeCode}`
}
