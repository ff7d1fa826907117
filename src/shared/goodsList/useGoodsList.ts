import { GetProductPageUserList } from '@/platform/goodsLists.ts'
import { withPrefetch } from '@/kit/session/firstCalls.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { productListQuery, type GoodsFilter } from '@/shared/product/goodsQuery.ts'
import { launchFilter } from './listFilter.ts'
import { useGoodsRows } from './useGoodsRows.ts'

interface GoodsListOptions {
  /** What the list is narrowed by at first, if not by what its page was opened for. */
  filter?: () => GoodsFilter
  /** False: nothing loads before `pager.restart()`. */
  immediate?: boolean
}

/** The goods that a filter finds. */
export function useGoodsList({ filter, immediate }: GoodsListOptions = {}) {
  const { view, session, launch } = usePage()
  return useGoodsRows<GoodsFilter>(
    (page, asked) =>
      withPrefetch(view, GetProductPageUserList, { paramJson: productListQuery(session, asked, page) }),
    {
      filter: filter ?? (() => launchFilter(session, launch, view.inApp)),
      launch: ({ categoryId }) => ({ categoryId: categoryId || undefined }),
      immediate,
    },
  )
}
