import { computed, proxyRefs, shallowRef, watch } from 'vue'
import type { ProductListItem, ProductUnit } from '@/platform/goods.ts'
import { useMatches } from '@/shared/matches/useMatches.ts'
import type { ChosenGoods } from './chosenGoods.ts'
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
  const unitId = shallowRef(begun?.unitId || undefined)

  /** In a presale only the product's own unit can be ordered. */
  const units = computed<ProductUnit[]>(() => {
    const { ProductUnitDataList, IsSalesPresell, UnitIdStr } = product.value ?? {}
    return (ProductUnitDataList ?? []).filter(({ IdStr }) => !IsSalesPresell || IdStr === UnitIdStr)
  })
  const unit = computed(() => {
    const find = (id: string | undefined) => units.value.find(({ IdStr }) => IdStr === id)
    return find(unitId.value) ?? find(product.value?.UnitIdStr)
  })

  function startOver(): void {
    unitId.value = undefined
    quantity.value = 1
  }

  watch(
    product,
    (shown, former) => {
      if (!shown) return
      if (isPopup && former) {
        // The quantity starts over only if the chosen unit is gone: 5 boxes aren't 5 pieces.
        if (!unitId.value || unit.value?.IdStr === unitId.value) return
        startOver()
      }
      // The smallest quantity is filled in only before a unit is chosen, and never for packages.
      const hasLeast = !unitId.value && !opening.wid && !shown.PackageId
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
    { place: options.place, chosen: () => chosen.value },
  )

  const chosen = computed<ChosenGoods>(() => ({
    productId: loader.productId.value,
    ownerId: product.value?.AffiliationId ?? '',
    unitId: unit.value?.IdStr ?? '',
    count: quantity.value,
    least: product.value?.MinOrderCount ?? 0,
    most: product.value?.MaxOrderCount ?? 0,
    saleId: (product.value?.IsSalesPresell && product.value.SalesPresellIdStr) || '0',
    customSpecs: choice.customSpecs,
    specText: choice.specText,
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
    unitId,
    chosen,
    matches,
    load: choice.load,
    /** Settles when the price that is shown is the owner's: false when that didn't come. */
    isOwned: loader.isOwned,
    open,
  })
}

export type SpecProduct = ReturnType<typeof useSpecProduct>
