import { computed } from 'vue'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'

/**
 * The tab and the filter of a page with a list in each tab. A page that is loaded again, as after a payment, goes on with
 * them. `turn` rises with each filter, so that its lists start anew.
 */
export function useFilteredTabs<Filter extends object>(
  start: () => { tab: number; filter: Filter },
  name = 'shown',
) {
  const shown = useKeptValue(name, () => ({ ...start(), turn: 0 }))

  return {
    tab: computed({
      get: () => shown.value.tab,
      set: (tab) => (shown.value = { ...shown.value, tab }),
    }),
    filter: computed(() => shown.value.filter),
    turn: computed(() => shown.value.turn),
    narrow(changes: Partial<Filter>): void {
      const { tab, filter, turn } = shown.value
      shown.value = { tab, filter: { ...filter, ...changes }, turn: turn + 1 }
    },
  }
}
