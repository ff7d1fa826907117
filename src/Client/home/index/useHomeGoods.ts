/*
 * Pages through the goods of the shown floor page, and renews their cart counts without loading
 * the list anew. Both go through the same request, which takes a category, a page index and a page
 * size. Where IsShowProSell is not set, the list stays empty and nothing is asked.
 */
import type { FloorPage } from '@/platform/floor.ts'
import { GetFloorPageSellProductList } from '@/platform/FloorPage.ts'
import type { ProductListItem } from '@/platform/goods.ts'
import { usePager } from '@/kit/list/usePager.ts'
import { useNewest } from '@/kit/page/useNewest.ts'
import { withPrefetch } from '@/kit/session/firstCalls.ts'
import { usePage } from '@/kit/session/usePage.ts'

const pageSize = 10

/** The goods under the floors, where the page that is shown has any. */
export function useHomeGoods(active: () => FloorPage | undefined) {
  const { view } = usePage()
  const ask = (categoryId: string, PageIndex: number, PageCount: number) =>
    withPrefetch(view, GetFloorPageSellProductList, { categoryId, PageIndex, PageCount })

  const pager = usePager<ProductListItem>(
    async (page) => {
      const shown = active()
      return shown?.IsShowProSell ? ask(shown.CategoryIdStr, page, pageSize) : { rows: [] }
    },
    { key: (product) => product.IdStr, pageSize, immediate: false },
  )

  const begin = useNewest()
  /** Updates how many of each product are in the cart; every row stays where it is. */
  async function refreshMarks(): Promise<void> {
    const isNewest = begin()
    const shown = active()
    if (!shown?.IsShowProSell || !pager.rows.length) return
    // One request covers the rows loaded so far, rounded up to whole pages: 23 rows ask for page 1
    // with a size of 30.
    const { Result, BizData } = await ask(
      shown.CategoryIdStr,
      1,
      Math.ceil(pager.rows.length / pageSize) * pageSize,
    )
    // Counts for a page that is no longer shown, or from a refresh that a later one has overtaken,
    // are dropped.
    if (!Result || active() !== shown || !isNewest()) return
    const counts = new Map(BizData?.map((product) => [product.IdStr, product.CartCount]))
    for (const row of pager.rows) {
      const CartCount = counts.get(row.IdStr)
      // A product that the answer lacks keeps its row and its old count.
      if (counts.has(row.IdStr) && CartCount !== row.CartCount) pager.change(row, { CartCount })
    }
  }

  return { pager, refreshMarks }
}
