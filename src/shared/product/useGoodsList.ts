/*
 * Joins a filter to the paged rows of `useGoodsRows`: each page asked for becomes one product
 * query.
 */
import { GetProductPageUserList } from '@/platform/QorvWebService.ts'
import { askFirst } from '@/shared/session/firstCalls.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { productListQuery, type GoodsFilter } from './goodsQuery.ts'
import { useGoodsRows } from './useGoodsRows.ts'

/** The goods that a filter finds. */
export function useGoodsList(
  filter: () => GoodsFilter,
  /** `shop`: only what this shop sells. */
  { immediate = true, shop }: { immediate?: boolean; shop?: () => string } = {},
) {
  const { view, session } = usePage()
  // Filter and shop are read anew for each page, so a changed filter counts from the next request
  // on. `shop` is spread last and wins over the filter's own `shopId`.
  return useGoodsRows(
    (page) =>
      askFirst(view, GetProductPageUserList, {
        paramJson: { ...productListQuery(session, filter(), page), ...(shop && { shopAffiDataId: shop() }) },
      }),
    { launch: () => ({ categoryId: filter().categoryId || undefined }), immediate },
  )
}
