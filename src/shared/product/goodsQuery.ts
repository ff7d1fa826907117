import type { ProductListQuery, ProductSortKey } from '@/platform/goodsLists.ts'
import type { Session } from '@/kit/session/session.ts'

export type StockState = 0 | 1 | 2

/** What a list of goods is filtered and sorted by. */
export interface GoodsFilter {
  searchName: string
  categoryId: string
  BrandId: string
  LabelId: string
  /** Only these goods, their ids joined by commas: those that a coupon is for. "" is any. */
  productIdStr?: string
  /** Only what this shop sells. */
  shopId?: string
  /** What a picture search found, sent as it came. */
  imgHash: string
  /** False: each specification is a row of its own. */
  specshow: boolean
  stockstate: StockState
  orderby: ProductSortKey
  /** Only what takes part in a promotion. */
  isPromotion: boolean
}

/** The button below a search that found nothing in a part of the goods. */
export const searchEverywhere = '在全部商品中搜索'

const pageSize = 20

export function noFilter(session: Pick<Session, 'isAppProductShowMulti'>): GoodsFilter {
  return {
    searchName: '',
    categoryId: '',
    BrandId: '',
    LabelId: '',
    imgHash: '',
    specshow: session.isAppProductShowMulti,
    stockstate: 0,
    orderby: 'default',
    isPromotion: false,
  }
}

/** Whether these choices would lead to another list. */
export function changesList(filter: GoodsFilter, choices: Partial<GoodsFilter>): boolean {
  return Object.entries(choices).some(([name, value]) => filter[name as keyof GoodsFilter] !== value)
}

/** Unless a text says "false", goods with several specifications are one row. */
export function showsSpecs(specshow: string | undefined): boolean {
  return specshow !== 'false'
}

export function productListQuery(
  { dbkey, customerId }: Pick<Session, 'dbkey' | 'customerId'>,
  filter: GoodsFilter,
  page: number,
): ProductListQuery {
  return {
    content: filter.searchName,
    orderBy: filter.orderby,
    pageSize: String(pageSize),
    pageIndex: String(page),
    categoryId: filter.categoryId,
    labelId: filter.LabelId,
    brandId: filter.BrandId,
    dbkey,
    customerId,
    productIdStr: filter.productIdStr ?? '',
    isStock: `${filter.stockstate}`,
    isPack: filter.specshow ? 'true' : 'false',
    imgHash: filter.imgHash,
    isSeachCount: 'false',
    IsSeachNoStartSalesPresell: true,
    ...(filter.isPromotion && { isPromotion: 'true' }),
    ...(filter.shopId !== undefined && { shopAffiDataId: filter.shopId }),
  }
}
