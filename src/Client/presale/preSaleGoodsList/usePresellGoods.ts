import { viewId } from '@/phone/address.ts'
import { toast } from '@/phone/dialogs.ts'
import type { ProductListItem } from '@/platform/goods.ts'
import { GetShopingAffiliationList } from '@/platform/PresellOrder.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { useAddAjaxCart, usePresellList } from '@/shared/presale/usePresellList.ts'
import { specCount } from '@/shared/product/card.ts'
import { launchFilter } from '@/shared/goodsList/listFilter.ts'
import { useGoodsRows } from '@/shared/goodsList/useGoodsRows.ts'
import { InTurn } from '@/kit/sending/InTurn.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { loadPresellGoods } from '../loadPresellGoods.ts'

/** The goods for a presale order, and what its list holds of them. */
export function usePresellGoods() {
  const { view, session, launch } = usePage<'preSaleGoodsList'>()
  const basket = usePresellList()
  const AddAjaxCart = useAddAjaxCart()

  const list = useGoodsRows(
    async (PageIndex, filter) => {
      const reply = await loadPresellGoods(filter, !filter.specshow, PageIndex)
      return reply.Result ? { rows: reply.BizData?.Items ?? [], total: reply.RecordCount } : reply
    },
    {
      filter: () => launchFilter(session, launch, view.inApp),
      launch: ({ categoryId }) => ({ categoryId: categoryId || undefined }),
      mark: (productId) => updateAddedQuantity(productId),
      page: 'preSaleGoodsDetails',
    },
  )

  async function getCartNumber(): Promise<void> {
    if (await basket.getCartNumber()) view.fire(viewId('preSaleCart'), 'preSaleCart')
  }

  /** Updates how much of a product the presale list holds. `isCounted`: its card shows the right quantity already. */
  async function updateAddedQuantity(ProductId: string, isCounted = false): Promise<void> {
    const reply = await GetShopingAffiliationList({ ProductId })
    if (!reply.Result) return reply.failed ? undefined : toast(reply.Message)
    const row = list.pager.rows.find(({ IdStr }) => IdStr === ProductId)
    if (!row) return
    const CartCount = reply.BizData?.Count ?? 0
    if (specCount(row) || !CartCount) list.pager.change(row, { CartCount })
    // A quantity that was changed elsewhere comes only with the list of goods.
    else if (!isCounted) await list.pager.renew()
  }

  const sending = new InTurn<Parameters<typeof AddAjaxCart>[0]>(async (line) => {
    const reply = await AddAjaxCart(line)
    // After a refusal the card shows again what the list holds.
    if (!sending.waits(line.ProductId)) void updateAddedQuantity(line.ProductId, reply?.Result)
    if (!sending.waits()) void getCartNumber()
  })

  /** Sets how much of a product the order is to have, as its card's quantity box says. */
  function setQuantity(product: ProductListItem, quantity: number): void {
    const { IdStr: ProductId, UnitIdStr: UnitId = '' } = product
    list.pager.change(product, { CartCount: quantity })
    void sending.put({ ProductId, UnitId, UnitCount: String(quantity), OpType: 1 }, ProductId)
  }

  view.on('changeCartNumber', getCartNumber)
  view.on('pulldownRefreshGoods', () => void Promise.all([getCartNumber(), list.pager.refresh()]))
  // In a browser no events come from other pages.
  if (!view.inApp) useShownAgain(() => void list.pager.renew())
  void getCartNumber()

  return { list, basket, getCartNumber, setQuantity }
}
