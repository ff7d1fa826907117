import { computed, ref, toRaw, watch, type Ref } from 'vue'

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

/**
 * The fields of a form, which begin as they are saved:
 *
 *     const { form, hasInput } = useForm(() => address.value ?? newAddress())
 *
 * When the record arrives, or is loaded anew, what was typed in the meantime stays.
 */
export function useForm<Fields extends object>(saved: () => Fields) {
  const form = ref(structuredClone(toRaw(saved()))) as Ref<Fields>
  /** Raw, since what is reactive can't be cloned when it becomes the saved record. */
  const typedOver = (record: Fields) =>
    Object.fromEntries(
      Object.entries(toRaw(form.value)).filter(
        ([name, value]) => !isSame(value, record[name as keyof Fields]),
      ),
    ) as Partial<Fields>
  watch(
    saved,
    (now, former) => (form.value = { ...structuredClone(toRaw(now)), ...typedOver(former) }),
    // Nobody sees the new record beside the former fields.
    { flush: 'sync' },
  )
  return {
    form,
    hasInput: computed(() => !isSame(form.value, saved())),
    /** The fields that differ from what is saved. */
    typed: () => typedOver(saved()),
  }
}
