import { watch, type Ref } from 'vue'
import { useKeptValue } from '@/shared/list/useKeptValue.ts'

interface Form<Fields> {
  form: Ref<Fields>
  typed: () => Partial<Fields>
}

/**
 * What is typed outlives a reload, and in a browser a detour to another page. It goes when the page is left.
 *
 *     const { form, hasInput } = useKeptInput(useForm(() => address.value ?? newAddress()))
 */
export function useKeptInput<Fields extends object, Own extends Form<Fields>>(own: Own & Form<Fields>): Own {
  const kept = useKeptValue<Partial<Fields>>('input', () => ({}))
  Object.assign(own.form.value, kept.value)
  watch(own.form, () => (kept.value = own.typed()), { deep: true })
  return own
}
