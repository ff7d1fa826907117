/*
 * Describes the goods filter as a part of the platform's query, gives its starting values and
 * tells whether a filter differs from them.
 */
import type { SupplyProductQuery } from '@/platform/supplyGoods.ts'

export type GoodsFilter = Pick<
  SupplyProductQuery,
  | 'categoryId'
  | 'labelId'
  | 'brandId'
  | 'isPutaway'
  | 'isCustomerProduct'
  | 'startDate'
  | 'endDate'
  | 'createTimeOrder'
>

export const noFilter: GoodsFilter = {
  categoryId: '',
  labelId: '',
  brandId: '',
  isPutaway: '1',
  isCustomerProduct: '2',
  startDate: '',
  endDate: '',
  createTimeOrder: '0',
}

/** Filter and search of the whole list. */
export const wholeList = { ...noFilter, content: '' }

/**
 * Goes through the keys of `noFilter`, so a search text in `content` doesn't count. A single
 * different value, such as `brandId: '5'`, is enough.
 */
export const isNarrowed = (filter: GoodsFilter): boolean =>
  Object.entries(noFilter).some(([name, value]) => filter[name as keyof GoodsFilter] !== value)
