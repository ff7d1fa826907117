import type { RestReply } from '@/platform/call.ts'
import { GetProductList_C, type GoodsForPresell } from '@/platform/Product.ts'
import type { GoodsFilter } from '@/shared/product/goodsQuery.ts'

export type PresellGoodsFilter = Pick<GoodsFilter, 'searchName' | 'categoryId' | 'BrandId' | 'LabelId'>

/** One page of the goods that a presale order can be made of. `asSpecs`: each specification is a row of its own. */
export const loadPresellGoods = (
  { searchName, categoryId, BrandId, LabelId }: PresellGoodsFilter,
  asSpecs: boolean,
  PageIndex: number,
): Promise<RestReply<{ Items: GoodsForPresell[] }>> =>
  GetProductList_C({
    Search: searchName,
    CategoryIds: categoryId,
    BrandIds: BrandId,
    LabelIds: LabelId,
    IsPCProductShowSKU: asSpecs,
    IsStock: 0,
    IsPutaway: 1,
    PageCount: '20',
    PageIndex,
  })
