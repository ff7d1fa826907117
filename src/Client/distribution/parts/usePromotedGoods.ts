import { GetProductPageUserList } from '@/platform/goodsLists.ts'
import { productListQuery, type GoodsFilter } from '@/shared/product/goodsQuery.ts'
import { useGoodsRows } from '@/shared/goodsList/useGoodsRows.ts'
import { usePage } from '@/kit/session/usePage.ts'

interface PromotedOptions {
  /** Tells the product's own page that a distributor opens it. */
  from: 'disCenterList' | 'disMoreProductList'
  /** Shows only so many goods, not the whole list. */
  most?: number
}

/** Goods that a distributor sells by sharing them. */
export function usePromotedGoods(filter: () => GoodsFilter, { from, most }: PromotedOptions) {
  const { session } = usePage()
  return useGoodsRows(
    async (page, asked) => {
      const reply = await GetProductPageUserList({ paramJson: productListQuery(session, asked, page) })
      return reply.Result && most ? { rows: (reply.data ?? []).slice(0, most), isLast: true } : reply
    },
    { filter, launch: ({ categoryId }) => ({ isSalePress: from, categoryId: categoryId || undefined }) },
  )
}
