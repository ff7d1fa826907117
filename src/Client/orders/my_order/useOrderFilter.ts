import { computed } from 'vue'
import { useKeptValue } from '@/shared/list/useKeptValue.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { startedBy, type OrderFilter } from './orderFilter.ts'

/** The tab and the filter of the list. A page that is loaded again, as after a payment, goes on with them. */
export function useOrderFilter() {
  const { launch } = usePage()
  const shown = useKeptValue('shown', () => ({
    ...startedBy(launch.text('attName')),
    /** Rises with each filter, so that its lists start anew. */
    turn: 0,
  }))
  const tab = computed({
    get: () => shown.value.tab,
    set: (tab) => (shown.value = { ...shown.value, tab }),
  })

  function filtrateOrder(changes: Partial<OrderFilter>): void {
    const { tab, filter, turn } = shown.value
    shown.value = { tab, filter: { ...filter, ...changes }, turn: turn + 1 }
  }

  return {
    tab,
    filter: computed(() => shown.value.filter),
    turn: computed(() => shown.value.turn),
    filtrateOrder,
  }
}
