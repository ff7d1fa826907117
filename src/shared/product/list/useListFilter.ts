import { computed, proxyRefs, shallowRef } from 'vue'
import { useKeptValue } from '@/shared/list/useKeptValue.ts'
import { openStep } from '@/shared/orders/steps.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { findCategory } from '../categories.ts'
import { wayBack } from '../openProductList.ts'
import { changesList, searchEverywhere, type GoodsFilter } from '../goodsQuery.ts'
import { launchFilter, namedFilter } from './listFilter.ts'
import { useFilterOptions } from './useFilterOptions.ts'

interface Shown {
  filter: GoodsFilter
  layout: 'grid' | 'row'
}

/** What a page with a list of goods shows of them, and how: its search, filters, side menu and layout. */
export function useListFilter(
  restart: () => void,
  /** What a list starts with whose launch values have names of their own. */
  first?: () => GoodsFilter,
) {
  const { view, session, launch } = usePage()
  const shown = useKeptValue<Shown>('shown', () => ({
    filter: first?.() ?? launchFilter(session, launch, view.inApp),
    layout: session.accountInfo?.IsUseProductListStyleGrid ? 'grid' : 'row',
  }))
  const filter = computed(() => shown.value.filter)
  const layout = computed({
    get: () => shown.value.layout,
    set: (layout) => (shown.value = { ...shown.value, layout }),
  })
  const { options, bindMissing, bindTitles } = useFilterOptions()

  function refilter(next: GoodsFilter) {
    shown.value = { ...shown.value, filter: next }
    restart()
  }
  view.on('Nameproduct', (named) => {
    void bindTitles()
    refilter(namedFilter(session, named))
  })

  const change = (changes: Partial<GoodsFilter>) => {
    if (changesList(filter.value, changes)) refilter({ ...filter.value, ...changes })
  }

  const showsMenu = shallowRef(false)
  const category = computed(() => findCategory(options.categories, filter.value.categoryId))
  const categories = computed(() => {
    const first = options.categories.map(({ id, name }) => ({ value: id, text: name }))
    const isDeeper = category.value && !first.some(({ value }) => value === category.value?.id)
    return isDeeper && category.value
      ? [...first, { value: category.value.id, text: category.value.name }]
      : first
  })
  /** What the filters offer, as `FilterBar` and `SideMenu` take it. */
  const choices = computed(() => ({
    brands: options.brands,
    labels: options.labels,
    brandName: options.titles.set_brandName || '品牌',
    labelName: options.titles.set_labelName || '标签',
  }))

  return proxyRefs({
    filter,
    layout,
    /** The part of all goods that the list shows. */
    scope: computed(() => {
      const { productIdStr } = filter.value
      if (!productIdStr) return category.value?.name
      return productIdStr === session.TRpids ? '分享的商品' : '适用商品'
    }),
    leaveScope: () => change({ categoryId: '', productIdStr: undefined }),
    /** What an empty list offers whose search looked at a part of the goods only. */
    wider: computed(() => {
      const { searchName, categoryId, BrandId, LabelId, productIdStr, stockstate, isPromotion } = filter.value
      const isPart = categoryId || BrandId || LabelId || productIdStr || stockstate || isPromotion
      return searchName && isPart ? searchEverywhere : undefined
    }),
    widen: () =>
      change({
        categoryId: '',
        BrandId: '',
        LabelId: '',
        productIdStr: undefined,
        stockstate: 0,
        isPromotion: false,
      }),
    categories,
    choices,
    showsMenu,
    bindMissing,
    openMenu() {
      showsMenu.value = true
      bindMissing()
    },
    change,
    /** `flag` names the list to the search page, `acId` the shop that it belongs to. */
    search(flag?: string, acId?: string) {
      const { searchName, specshow } = filter.value
      const asked = { specshow, hasearchName: searchName || undefined, flag, acId }
      void openStep(view, 'search', { ...asked, ...wayBack(view) })
    },
  })
}
