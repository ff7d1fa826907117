import { supplyOrder } from '@/platform/supplyGoods.ts'
import type { Session } from '@/kit/session/session.ts'

/** The query for all goods that a seller has on sale, in the shop's order. `changes` holds a page's filters. */
export const supplyQuery = <Changes extends object>(
  { dbkey, manufacturersId }: Pick<Session, 'dbkey' | 'manufacturersId'>,
  page: number,
  changes: Changes,
) =>
  ({
    startDate: '',
    endDate: '',
    content: '',
    orderBy: supplyOrder,
    pageSize: '20',
    pageIndex: String(page),
    categoryId: '',
    labelId: '',
    brandId: '',
    dbkey,
    manufacturersId,
    isPutaway: '1',
    isCustomerProduct: '2',
    createTimeOrder: '0',
    isPack: 'true',
    ...changes,
  }) as const
