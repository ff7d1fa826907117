import { computed, onScopeDispose, proxyRefs, shallowRef, watch, type Ref } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import type { ProductDetail } from '@/platform/goods.ts'
import { GetRecommandProductSimpleList } from '@/platform/Product.ts'
import { storage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { takesAccessories, matchedProduct, noMatches, shownMatches } from './matches.ts'

export interface MatchesOptions {
  place: 'detail' | 'popup'
  /** What of the product is chosen, for the page that sells it with its matches. */
  chosen: () => { productId: string; count: number; unitId: string }
}

/** What goes well with a product, or has to be bought with it. Without a product there is nothing to load. */
export function useMatches(product: Ref<ProductDetail | undefined>, { place, chosen }: MatchesOptions) {
  const { view, side } = usePage()
  const shown = shallowRef(noMatches)
  const loading = shallowRef(false)
  const isClosed = shallowRef(false)
  const wasOpened = shallowRef(false)
  /** Personal recommendations can be switched off. Required accessories don't count as such. */
  const isPersonal = storage.get('privacySettingsOne') !== false
  /** False if the matches got no answer. */
  let known = Promise.resolve(true)
  let newest = 0
  /** Drops an answer that is still on its way. */
  function settle(): void {
    newest++
    known = Promise.resolve(true)
  }
  onScopeDispose(settle)

  async function loadMatches(pid: string, allowance: boolean): Promise<boolean> {
    const turn = ++newest
    loading.value = true
    const { Result, BizData, failed } = await GetRecommandProductSimpleList({ productId: pid })
    if (turn !== newest) return known
    loading.value = false
    isClosed.value = false
    shown.value = shownMatches((Result && BizData) || [], { place, allowance })
    if (failed) toast('网络异常，请尝试重新输入')
    return !failed
  }

  // Only the ordering side has a page that sells them together.
  const matched = computed(() => (side === 'Client' ? product.value : undefined))
  const asked = computed(() => matchedProduct(matched.value))
  const allowance = computed(() => !!matched.value && takesAccessories(matched.value))
  function load(): void {
    if (asked.value) known = loadMatches(asked.value, allowance.value)
    else {
      settle()
      loading.value = false
      shown.value = noMatches
    }
  }
  watch([asked, allowance], load, { immediate: true, flush: 'sync' })

  return proxyRefs({
    /** The matches are loading: their place is kept. */
    awaited: computed(() => loading.value && isPersonal && !shown.value.goods.length),
    /** 1: accessories, without which the product isn't sold at once. */
    type: computed(() => shown.value.type),
    goods: computed(() => (isPersonal ? shown.value.goods : [])),
    /** What the hint above the buttons shows; empty when there is none. */
    hinted: computed(() => {
      const isWanted = shown.value.type === 1 || (place === 'detail' && isPersonal)
      return isWanted && !isClosed.value ? shown.value.goods.slice(0, 2) : []
    }),
    closeHint: () => void (isClosed.value = true),
    /** Whether the product needs accessories; undefined when that can't be learned. */
    async hasAccessories(): Promise<boolean | undefined> {
      if (await known) return shown.value.type === 1
      // Recommendations alone don't hold up a purchase.
      if (!matched.value?.IsSettingPartMatch || !allowance.value) return false
      load()
      return (await known) ? shown.value.type === 1 : undefined
    },
    wasOpened,
    /** Opens the page that sells the product with its matches. */
    async goRecommendAll(): Promise<void> {
      wasOpened.value = true
      const { productId: Pid, count, unitId } = chosen()
      await view.open(
        'recommendProductList',
        { Pid, unitNumber: String(count), unitId: unitId || undefined },
        { beside: true },
      )
    },
  })
}

export type Matches = ReturnType<typeof useMatches>
