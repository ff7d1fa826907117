/*
 * Builds the platform's request for one page of 20 goods out of the session's ids, the linked
 * goods, the search text and a page number.
 */
import type { LinkedGoodsQuery } from '@/platform/goodsLists.ts'
import type { linkedGoods } from '@/shared/product/linkedGoods.ts'
import type { Session } from '@/kit/session/session.ts'

export function linkedGoodsQuery(
  { dbkey, customerId }: Pick<Session, 'dbkey' | 'customerId'>,
  goods: ReturnType<typeof linkedGoods>,
  content: string,
  pageIndex: number,
): LinkedGoodsQuery {
  // Missing linked goods give "" for both CategoryId and productIdStr.
  return {
    content,
    orderBy: 'default',
    pageSize: 20,
    pageIndex,
    CategoryId: goods?.CategoryId ?? '',
    LabelId: '',
    BrandId: '',
    dbkey,
    customerId,
    productIdStr: goods?.productIdStr ?? '',
    isStock: 0,
    isPack: 'true',
  }
}
