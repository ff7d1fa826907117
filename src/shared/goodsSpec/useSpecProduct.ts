import { computed, proxyRefs, shallowRef, watch } from 'vue'
import type { ProductListItem, ProductUnit } from '@/platform/goods.ts'
import { useMatches } from '@/shared/matches/useMatches.ts'
import type { SpecPopupFields } from './fields.ts'
import { useProductLoader, type LoadOutcome, type ProductOpening } from './useProductLoader.ts'
import { useSpecChoice } from './useSpecChoice.ts'
import type { Choice } from './visitorsChoice.ts'

/** What the popup is opened for, with what was chosen of it before. */
export interface OpenedGoods extends Partial<ProductListItem> {
  IdStr: string
  begun?: Pick<Choice, 'quantity' | 'unitId'>
}

export interface SpecProductOptions {
  /**
   * A page starts each specification with the least that can be ordered. The popup keeps quantity and unit when another
   * one is tapped.
   */
  place: 'detail' | 'popup'
  /** Shows matching goods, and sells the product together with accessories that it needs. */
  hasMatches?: boolean
  /** The quantity and unit that the popup starts with. */
  begun?: OpenedGoods['begun']
}

/**
 * A product with all that is chosen about it: its specification, unit and quantity. Popup and detail page stand on it,
 * and `useBuying` takes it from here. Nothing is loaded before `load()`.
 */
export function useSpecProduct(opening: ProductOpening, options: SpecProductOptions) {
  const isPopup = options.place === 'popup'
  const { begun } = options
  const loader = useProductLoader(opening)
  const choice = useSpecChoice(loader, () => !isPopup && startOver())
  const { product } = loader
  const quantity = shallowRef(begun?.quantity || 1)
  const hiddunitId = shallowRef(begun?.unitId || undefined)

  /** In a presale only the product's own unit can be ordered. */
  const units = computed<ProductUnit[]>(() => {
    const { ProductUnitDataList, IsSalesPresell, UnitIdStr } = product.value ?? {}
    return (ProductUnitDataList ?? []).filter(({ IdStr }) => !IsSalesPresell || IdStr === UnitIdStr)
  })
  const unit = computed(() => {
    const find = (id: string | undefined) => units.value.find(({ IdStr }) => IdStr === id)
    return find(hiddunitId.value) ?? find(product.value?.UnitIdStr)
  })

  function startOver(): void {
    hiddunitId.value = undefined
    quantity.value = 1
  }

  watch(
    product,
    (shown, former) => {
      if (!shown) return
      if (isPopup && former) {
        // The quantity starts over only if the chosen unit is gone: 5 boxes aren't 5 pieces.
        if (!hiddunitId.value || unit.value?.IdStr === hiddunitId.value) return
        startOver()
      }
      // The smallest quantity is filled in only before a unit is chosen, and never for packages.
      const hasLeast = !hiddunitId.value && !opening.wid && !shown.PackageId
      if (hasLeast && quantity.value === 1) quantity.value = Math.max(1, shown.MinOrderCount ?? 0)
    },
    { flush: 'sync' },
  )

  /** The product on the screen isn't the marked one, which is still loading or failed to. */
  const isFormer = computed(
    () =>
      loader.loading.value ||
      (loader.state.value !== 'missing' && !choice.isLoaded && !choice.missingSpecs()),
  )

  const matches = useMatches(
    computed(() => (options.hasMatches ? product.value : undefined)),
    { place: options.place, chosen: () => fields.value },
  )

  const fields = computed<SpecPopupFields>(() => ({
    hiddproductIdstr: loader.productId.value,
    hidMin: String(product.value?.MinOrderCount ?? 0),
    hiddMax: String(product.value?.MaxOrderCount ?? 0),
    hiddunitId: unit.value?.IdStr ?? '',
    hiddsalePressid: (product.value?.IsSalesPresell && product.value.SalesPresellIdStr) || '0',
    hiddCustomSpecs: choice.hiddCustomSpecs,
    hiddaffiliationId: product.value?.AffiliationId ?? '',
    hiddspenName: choice.hiddspenName,
    buyNum: String(quantity.value),
  }))

  /** Shows another product in the same place. */
  function open(other: ProductOpening): Promise<LoadOutcome> {
    loader.open(other)
    choice.reset()
    startOver()
    return choice.load()
  }

  return proxyRefs({
    options,
    product,
    state: loader.state,
    loading: loader.loading,
    coupons: loader.coupons,
    isFormer,
    choice,
    quantity,
    units,
    unit,
    /** The chosen unit; undefined is the product's own. */
    hiddunitId,
    fields,
    matches,
    load: choice.load,
    /** Settles when the price that is shown is the owner's: false when that didn't come. */
    isOwned: loader.isOwned,
    open,
  })
}

export type SpecProduct = ReturnType<typeof useSpecProduct>
