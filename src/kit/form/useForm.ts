import { computed, ref, watch, type Ref } from 'vue'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'

/**
 * A form without a record. What is typed outlives a reload, and in a browser a detour to another page; it goes when the
 * page is left.
 *
 *     const { form, hasInput } = useForm(() => ({ name: '', phone: '' }))
 */
export function useForm<Fields extends object>(
  start: () => Fields,
  /** `name`: for the second form of a page. */
  { name = 'input' }: { name?: string } = {},
) {
  const kept = useKeptValue<Partial<Fields>>(name, () => ({}), { typed: true })
  const blank = JSON.stringify(start())
  const form = ref({ ...(JSON.parse(blank) as Fields), ...kept.value }) as Ref<Fields>
  const hasInput = computed(() => JSON.stringify(form.value) !== blank)
  // A copy each time: `kept` is stored only when it gets another object.
  watch(form, (typed) => (kept.value = hasInput.value ? { ...typed } : {}), { deep: true })

  /** Resets the form, once it was sent or given up. */
  const forget = () => void (form.value = JSON.parse(blank) as Fields)
  return { form, hasInput, forget }
}
