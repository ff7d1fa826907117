import { computed, type WritableComputedRef } from 'vue'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'

/** The tab that a page shows, for `v-model:active`: the same after a reload, and on the way back to it in a browser. */
export function useTab<Tab extends string | number = number>(
  start = 0 as Tab,
  name = 'tab',
): WritableComputedRef<Tab> {
  const shown = useKeptValue<{ index: Tab }>(name, () => ({ index: start }))
  return computed({
    get: () => shown.value.index,
    set: (index) => (shown.value = { index }),
  })
}
