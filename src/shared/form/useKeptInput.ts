import { watch, type Ref } from 'vue'
import { useView } from '@/phone/view.ts'
import { useKeptValue } from '@/shared/list/useKeptValue.ts'

interface Form<Fields> {
  form: Ref<Fields>
  typed: () => Partial<Fields>
}

/**
 * In the app what is typed outlives a reload of the page, until its view closes. A browser asks before it.
 *
 *     const { form, hasInput } = useKeptInput(useForm(() => address.value ?? newAddress()))
 */
export function useKeptInput<Fields extends object, Own extends Form<Fields>>(own: Own & Form<Fields>): Own {
  if (!useView().inApp) return own
  const kept = useKeptValue<Partial<Fields>>('input', () => ({}))
  Object.assign(own.form.value, kept.value)
  watch(own.form, () => (kept.value = own.typed()), { deep: true })
  return own
}
