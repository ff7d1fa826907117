/*
 * Keeps a paged list of shops together with the filter it is asked with. `change` merges a choice
 * into the filter and restarts the pager at once, while a new `Search` text restarts it only after
 * it has been still for `wait` milliseconds.
 */
import { watchDebounced } from '@vueuse/core'
import { computed, proxyRefs } from 'vue'
import type { FollowFilter, GetShopList } from '@/platform/DeliverShop.ts'
import { usePager } from '@/kit/list/usePager.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { withPrefetch } from '@/kit/session/firstCalls.ts'
import { usePage } from '@/kit/session/usePage.ts'

export interface ShopFilter {
  Search: string
  labels: string[]
  categories: string[]
  IsConcern: FollowFilter
}

/** Shops that a customer searches and filters. Each choice shows its shops at once. */
export function useShopList(
  ask: typeof GetShopList,
  start: () => ShopFilter,
  /** How long the search waits for the next letter. */
  { wait }: { wait: number },
) {
  const { view } = usePage()
  const pager = usePager(
    (PageIndex, { Search, labels, categories, IsConcern }) =>
      withPrefetch(view, ask, {
        Search,
        LabelId: labels.join(),
        CategoryId: categories.join(),
        IsConcern,
        PageIndex,
        PageCount: 20,
      }),
    { key: ({ ShopAffiDataId }) => ShopAffiDataId, pageSize: 20, filter: start },
  )
  // A shop may have been followed on its own page.
  useShownAgain(() => void pager.renew())

  function change(changes: Partial<ShopFilter>): void {
    // Fields that aren't in `changes` are carried over, so choosing a label keeps the search text
    // and the categories.
    pager.filter = { ...pager.filter, ...changes }
    void pager.restart()
  }
  watchDebounced(() => pager.filter.Search, pager.restart, { debounce: wait })

  return proxyRefs({
    pager,
    change,
    isFiltered: computed(
      () =>
        !!pager.filter.labels.length ||
        !!pager.filter.categories.length ||
        pager.filter.IsConcern !== start().IsConcern,
    ),
    // `Search` is left alone: typed text survives a reset, just as it doesn't count for
    // `isFiltered`. `IsConcern` returns to what `start` gives, which needn't be the unfiltered
    // choice.
    reset: () => change({ labels: [], categories: [], IsConcern: start().IsConcern }),
  })
}

export type ShopList = ReturnType<typeof useShopList>
