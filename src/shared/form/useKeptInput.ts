import { watch, type Ref } from 'vue'
import { useKeptValue } from '@/shared/list/useKeptValue.ts'
import type { Typed } from './useForm.ts'

interface Form<Fields> {
  form: Ref<Fields>
  keep: () => Typed<Fields>
  resume: (kept: Typed<Fields>) => void
}

/**
 * What is typed outlives a reload, and in a browser a detour to another page. It goes when the page is left.
 *
 *     const { form, hasInput } = useKeptInput(useForm(() => address.value ?? newAddress()))
 */
export function useKeptInput<Fields extends object, Own extends Form<Fields>>(own: Own & Form<Fields>): Own {
  const kept = useKeptValue<Typed<Fields>>('input', () => ({ fields: {}, over: {} }))
  own.resume(kept.value)
  watch(own.form, () => (kept.value = own.keep()), { deep: true })
  return own
}
