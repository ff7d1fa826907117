import { ref, watch, type Ref } from 'vue'

/**
 * The answers of a filter panel. Each time it opens they are those in force, and they count only when the panel hands
 * them over:
 *
 *     const draft = useFilterDraft(shown, () => filter)
 *
 * An answer that is a record or a list is replaced as a whole.
 */
export function useFilterDraft<Filter extends object>(
  shown: Ref<boolean>,
  inForce: () => Filter,
): Ref<Filter> {
  const draft = ref({ ...inForce() }) as Ref<Filter>
  watch(shown, (isShown) => isShown && (draft.value = { ...inForce() }))
  return draft
}
