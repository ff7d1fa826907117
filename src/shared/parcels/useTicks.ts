import { computed, proxyRefs } from 'vue'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'

/** What is ticked of a list, by ids, also after a reload. What isn't offered any more counts as not ticked. */
export function useTicks(offered: () => readonly string[]) {
  const kept = useKeptValue('ticked', () => ({ ids: [] as readonly string[] }))
  const ids = computed<readonly string[]>({
    get: () => kept.value.ids.filter((id) => offered().includes(id)),
    set: (ids) => (kept.value = { ids }),
  })
  return proxyRefs({
    ids,
    hasAll: computed(() => ids.value.length > 0 && ids.value.length === offered().length),
    tick: (id: string) =>
      (ids.value = ids.value.includes(id) ? ids.value.filter((one) => one !== id) : [...ids.value, id]),
    tickAll: (isAll: boolean) => (ids.value = isAll ? offered() : []),
  })
}
