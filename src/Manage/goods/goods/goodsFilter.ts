import { supplyOrder, type SupplyProductQuery } from '@/platform/supplyGoods.ts'
import type { Session } from '@/shared/session/session.ts'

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

export const isNarrowed = (filter: GoodsFilter): boolean =>
  Object.entries(noFilter).some(([name, value]) => filter[name as keyof GoodsFilter] !== value)

export const supplyQuery = (
  { dbkey, manufacturersId }: Pick<Session, 'dbkey' | 'manufacturersId'>,
  filter: GoodsFilter,
  content: string,
  page: number,
): SupplyProductQuery => ({
  ...filter,
  content: content.trim(),
  orderBy: supplyOrder,
  pageSize: '20',
  pageIndex: String(page),
  dbkey,
  manufacturersId,
  isPack: 'true',
})
