import { computed, proxyRefs, shallowRef } from 'vue'
import { openStep } from '@/shared/steps/steps.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { findCategory } from '@/shared/product/categories.ts'
import { cameFrom } from '@/shared/steps/openProductList.ts'
import { changesList, searchEverywhere, type GoodsFilter } from '@/shared/product/goodsQuery.ts'
import { namedFilter } from './listFilter.ts'
import { useFilterOptions } from './useFilterOptions.ts'
import { useLayout } from './useLayout.ts'

/** What a page with a list of goods shows of them, and how: its search, filters, side menu and layout. */
export function useListFilter(pager: { filter: GoodsFilter; restart: () => Promise<void> }) {
  const { view, session } = usePage()
  const filter = computed(() => pager.filter)
  const { options, bindMissing, bindTitles } = useFilterOptions()

  function refilter(next: GoodsFilter) {
    pager.filter = next
    void pager.restart()
  }
  view.on('Nameproduct', (named) => {
    void bindTitles()
    const { shopId } = filter.value
    refilter({ ...namedFilter(session, named), ...(shopId && { shopId: named?.acId || shopId }) })
  })

  const change = (changes: Partial<GoodsFilter>) => {
    if (changesList(filter.value, changes)) refilter({ ...filter.value, ...changes })
  }

  const showsMenu = shallowRef(false)
  const category = computed(() => findCategory(options.categories, filter.value.categoryId))
  /** What the filters offer, as `FilterBar` and `SideMenu` take it. */
  const choices = computed(() => ({
    brands: options.brands,
    labels: options.labels,
    brandName: options.titles.set_brandName || '品牌',
    labelName: options.titles.set_labelName || '标签',
  }))

  /** Whether filters narrow the list, apart from the search. */
  const isPart = computed(() => {
    const { categoryId, BrandId, LabelId, productIdStr, stockstate, isPromotion } = filter.value
    return !!(categoryId || BrandId || LabelId || productIdStr || stockstate || isPromotion)
  })

  return proxyRefs({
    filter,
    layout: useLayout(session.accountInfo?.IsUseProductListStyleGrid ? 'grid' : 'row'),
    /** The part of all goods that the list shows. */
    scope: computed(() => {
      const { productIdStr } = filter.value
      if (!productIdStr) return category.value?.name
      return productIdStr === session.TRpids ? '分享的商品' : '适用商品'
    }),
    leaveScope: () => change({ categoryId: '', productIdStr: '' }),
    isPart,
    /** For a search that found nothing among filtered goods: the button to search all. */
    wider: computed(() => (filter.value.searchName && isPart.value ? searchEverywhere : undefined)),
    widen: () =>
      change({
        categoryId: '',
        BrandId: '',
        LabelId: '',
        productIdStr: '',
        stockstate: 0,
        isPromotion: false,
      }),
    categories: computed(() => options.categories),
    choices,
    showsMenu,
    bindMissing,
    openMenu() {
      showsMenu.value = true
      bindMissing()
    },
    change,
    /** `flag` names the list to the search page. */
    search(flag?: string) {
      const { searchName, specshow, shopId: acId } = filter.value
      const asked = { specshow: String(specshow), hasearchName: searchName || undefined, flag, acId }
      void openStep(view, 'search', { ...asked, ...cameFrom(view) })
    },
  })
}
