import { proxyRefs, shallowRef } from 'vue'
import { GetShopingAffiliationList, type ProductListItem } from '@/platform/goods.ts'
import { useCartChanged } from '@/shared/cart/cartChanges.ts'
import { closeKeyboard } from '@/phone/closeKeyboard.ts'
import type { PageName, Product } from '@/phone/pages.ts'
import { usePager } from '@/kit/list/usePager.ts'
import type { PageReply } from '@/kit/list/pager.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { openProduct } from '@/shared/steps/openProduct.ts'
import { usePricesShown } from '@/shared/product/pricesShown.ts'

interface GoodsRowsOptions<Filter> {
  /** What the list is narrowed by at first. */
  filter?: () => Filter
  /** Further launch values for the goods' own page. */
  launch?: (filter: Filter) => Partial<Product>
  /** False: nothing loads before `pager.restart()`. */
  immediate?: boolean
  /** Updates a product's badge, where that doesn't say what is in the cart. */
  mark?: (productId: string) => Promise<void>
  /** The goods' own page, if not the usual one. */
  page?: PageName
}

/** Goods that arrive page by page, from whichever call, with the ways from a row into its detail and into the cart. */
export function useGoodsRows<Filter extends object = object>(
  ask: (page: number, filter: Readonly<Filter>) => Promise<PageReply<ProductListItem>>,
  { filter, launch, immediate = true, mark: markElsewhere, page }: GoodsRowsOptions<Filter> = {},
) {
  const { view, session } = usePage()
  usePricesShown()

  const pager = usePager<ProductListItem, Filter>(
    async (page, asked, before) => {
      const reply = await ask(page, asked)
      if ('rows' in reply || !reply.Result) return reply
      const rows = ('data' in reply && reply.data) || []
      return { rows, total: rows[0]?.RecordCount ?? before.length }
    },
    { key: (product) => product.IdStr, immediate, filter },
  )

  /** The goods whose spec popup is open. */
  const chosen = shallowRef<ProductListItem>()
  /** The row that was tapped last. */
  let selectIndexPids = ''

  /** Marks what the cart holds of one row; the others stay as they are. */
  async function markInCart(productId: string): Promise<void> {
    const { dbkey, customerId } = session
    const { data } = await GetShopingAffiliationList({ dbkey, customerId, pid: productId })
    const row = pager.rows.find(({ IdStr }) => IdStr === productId)
    if (row && data?.length) pager.change(row, { CartCount: data.length })
  }

  const mark = markElsewhere ?? markInCart
  /** A browser was reloaded with a product open above this list: which row was tapped isn't known any more. */
  const isBelow = !view.inApp && !view.visible.value
  const markTapped = () => {
    if (selectIndexPids) void mark(selectIndexPids)
    else if (isBelow) void pager.renew()
  }
  useCartChanged((isSmaller) => {
    if (!isSmaller) markTapped()
    else if (pager.state === 'ready') void pager.renew()
  })

  return proxyRefs({
    pager,
    chosen,
    mark,
    choose(product: ProductListItem): void {
      selectIndexPids = product.IdStr
      chosen.value = product
    },
    closeSpecs: () => void (chosen.value = undefined),
    async open(product: ProductListItem): Promise<void> {
      closeKeyboard()
      selectIndexPids = product.IdStr
      const { IdStr: Pid, ImgWebUrl } = product
      if (page) return view.open(page, { Pid, ...launch?.(pager.filter) })
      await openProduct(view, { Pid, ImgWebUrl, ...launch?.(pager.filter) }, product.IsSalesPresell)
    },
  })
}

export type GoodsList = ReturnType<typeof useGoodsRows>
