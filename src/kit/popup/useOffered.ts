import { shallowRef, watch, type Ref, type ShallowRef } from 'vue'

/**
 * What a panel offers to choose from, loaded when it first opens, and again the next time when that failed:
 *
 *     const levels = useOffered(shown, () => loadLevelChips(session))
 */
export function useOffered<Item>(
  shown: Ref<boolean>,
  load: () => Promise<Item[] | undefined>,
): ShallowRef<Item[]> {
  const items = shallowRef<Item[]>([])
  let isKnown = false
  watch(
    shown,
    async (isShown) => {
      if (!isShown || isKnown) return
      const found = await load()
      if (!found) return
      items.value = found
      isKnown = true
    },
    { immediate: true },
  )
  return items
}
