import { ajax } from './call.ts'
import type { FloorItem } from './floor.ts'
import type { ProductListItem } from './goods.ts'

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

/** What a presale order can be made of. `CartCount` is what its list holds. */
export const GetProductList_C = post<GoodsForPresellQuery, { Items: ProductListItem[] }>('GetProductList_C')

/** What a first-level category shows beside its goods: the link of its poster, and brands. */
export interface CategoryOtherInfo extends Pick<FloorItem, 'Type' | 'ItemIdStr' | 'Value1'> {
  BrandList?: { IdStr: string; BrandImgUrl?: string; Name: string }[]
}

export const GetCategoryOtherInfo = get<{ id: string }, CategoryOtherInfo>('GetCategoryOtherInfo')
