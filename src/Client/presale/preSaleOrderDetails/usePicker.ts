import { computed, proxyRefs, shallowRef } from 'vue'
import { parseRecord } from '@/phone/parseRecord.ts'
import type { GoodsForPresell } from '@/platform/Product.ts'
import { numRound } from '@/shared/format/decimal.ts'
import { usePager } from '@/shared/list/usePager.ts'
import { inUnit, type PresellGoods } from '../parts/entries.ts'
import { viewStorage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'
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
 * `searched`: in a browser the search page has loaded this one anew, with its text.
 */
export function usePicker(searched: string | undefined) {
  const { view } = usePage()
  const stored = viewStorage(view.id)
  const filter = shallowRef<PresellGoodsFilter>({ ...noFilter, searchName: searched ?? '' })
  const pager = usePager<GoodsForPresell>((page) => loadPresellGoods(filter.value, true, page), {
    key: ({ IdStr }) => IdStr,
    pageSize: 20,
    immediate: false,
  })
  /** Offers that were ticked or changed, by product. */
  const touched = shallowRef<ReadonlyMap<string, Offer>>(new Map())
  let isGoingOn = searched !== undefined
  if (isGoingOn) touched.value = new Map(parseRecord<[string, Offer][]>(stored.get('picked')))
  const offer = (product: GoodsForPresell): Offer => touched.value.get(product.IdStr) ?? offerOf(product)

  function narrow(now: Partial<PresellGoodsFilter>): void {
    filter.value = { ...filter.value, ...now }
    void pager.restart()
  }
  view.on('Nameproduct', (named) => {
    const { proname = '', CategoryId = '', BrandId = '', LabelId = '' } = named ?? {}
    narrow({ searchName: proname, categoryId: CategoryId, BrandId, LabelId })
  })

  return proxyRefs({
    filter,
    pager,
    offer,
    ticked: computed(() => [...touched.value.values()].filter(({ isTicked }) => isTicked)),
    narrow,
    showAll: () => narrow(noFilter),
    touch(goods: Offer, now: Partial<Offer>): void {
      const current = touched.value.get(goods.IdStr) ?? goods
      touched.value = new Map(touched.value).set(goods.IdStr, { ...current, ...now })
    },
    keepForSearch: () => stored.set('picked', JSON.stringify([...touched.value])),
    /** For another choice: nothing is ticked, and the goods are as they are now. */
    begin(): void {
      if (!isGoingOn) touched.value = new Map()
      isGoingOn = false
      void pager.restart()
    },
  })
}
