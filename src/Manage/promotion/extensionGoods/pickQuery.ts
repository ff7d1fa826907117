import type { PromotedGoods, PromotedGoodsQuery } from '@/platform/promotionTools.ts'
import type { Session } from '@/kit/session/session.ts'
import { supplyQuery } from '@/shared/supplyGoods/supplyQuery.ts'

export interface PickFilter {
  categoryId: string
  /** Name of the category, as the filter bar shows it. */
  categoryName: string
  labelId: string
  brandId: string
  content: string
  isPack: boolean
}

export const noFilter: PickFilter = {
  categoryId: '',
  categoryName: '全部类别',
  labelId: '',
  brandId: '',
  content: '',
  isPack: true,
}

export const pageSize = 16

export const pickQuery = (
  session: Pick<Session, 'dbkey' | 'manufacturersId'>,
  { content, categoryId, labelId, brandId, isPack }: PickFilter,
  page: number,
): PromotedGoodsQuery =>
  supplyQuery(session, page, { content, categoryId, labelId, brandId, isPack, pageSize: `${pageSize}` })

/** Whether a row is the first specification of its product, which has the product's name above it. */
export function startsProduct(rows: readonly PromotedGoods[], index: number): boolean {
  return index === 0 || rows[index]?.AffiliationId !== rows[index - 1]?.AffiliationId
}
