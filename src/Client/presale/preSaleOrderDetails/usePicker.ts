import { computed, proxyRefs } from 'vue'
import type { GoodsForPresell } from '@/platform/Product.ts'
import { numRound } from '@/kit/format/decimal.ts'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import { usePager } from '@/kit/list/usePager.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { viewStorage } from '@/kit/session/storage.ts'
import { inUnit, type PresellGoods } from '../parts/entries.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { loadPresellGoods, type PresellGoodsFilter } from '../loadPresellGoods.ts'

const noFilter: PresellGoodsFilter = { searchName: '', categoryId: '', BrandId: '', LabelId: '' }

type Offer = PresellGoods & { isTicked?: boolean }

/** Goods as they come into an order: one of the usual unit. */
function offerOf(product: GoodsForPresell): PresellGoods {
  const usual = product.UnitList?.[0]
  return {
    IdStr: product.IdStr,
    ProductIdStr: product.IdStr,
    ProductName: product.Name,
    ModelNum: product.ModelNum ?? '',
    SpeValue: product.SpeValue,
    ImgNameUrl: product.ImgNameUrl ?? '',
    UnitIdStr: product.UnitIdStr ?? '',
    UnitName: product.UnitName ?? '',
    Conversion: 1,
    OrderPrice: numRound(product.OldOrderPrice),
    ...(usual && inUnit(usual)),
    UnitList: product.UnitList,
    UnitCount: 1,
    Remark: '',
  }
}

/**
 * Goods to add to an order, found by search and filter. What is ticked stays so while others are searched for.
 */
export function usePicker(isGoingOn: boolean) {
  const { view } = usePage()
  const stored = viewStorage(view.id)
  const pager = usePager((page, filter) => loadPresellGoods(filter, true, page), {
    filter: () => noFilter,
    key: ({ IdStr }) => IdStr,
    pageSize: 20,
    immediate: false,
  })
  /** Offers that were ticked or changed, by product. */
  const touched = useKeptValue<readonly Offer[]>('touched', () => [])
  const offer = (product: GoodsForPresell): Offer =>
    touched.value.find(({ IdStr }) => IdStr === product.IdStr) ?? offerOf(product)

  function narrow(now: Partial<PresellGoodsFilter>): void {
    pager.filter = { ...pager.filter, ...now }
    void pager.restart()
  }
  view.on('Nameproduct', (named) => {
    const { proname = '', CategoryId = '', BrandId = '', LabelId = '' } = named ?? {}
    narrow({ searchName: proname, categoryId: CategoryId, BrandId, LabelId })
  })
  /** Searches for the text that a browser's search page has left, if any. */
  function takeSearched(): boolean {
    const searchName = stored.get('searched')
    if (searchName === undefined) return false
    stored.remove('searched')
    pager.filter = { ...noFilter, searchName }
    return true
  }
  takeSearched()
  useShownAgain(() => takeSearched() && void pager.restart())

  return proxyRefs({
    pager,
    offer,
    ticked: computed(() => touched.value.filter(({ isTicked }) => isTicked)),
    narrow,
    showAll: () => narrow(noFilter),
    touch(goods: Offer, now: Partial<Offer>): void {
      const known = touched.value.find(({ IdStr }) => IdStr === goods.IdStr)
      const changed = { ...(known ?? goods), ...now }
      touched.value = known
        ? touched.value.map((one) => (one === known ? changed : one))
        : [...touched.value, changed]
    },
    /** Starts another choice: nothing is ticked, and the goods load anew. */
    begin(): void {
      if (!isGoingOn) touched.value = []
      isGoingOn = false
      void pager.restart()
    },
  })
}
