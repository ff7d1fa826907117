import { ajax } from './call.ts'
import type { ProductListItem } from './goods.ts'

const { post } = ajax('Product')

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
