import { computed, ref, toRaw, watch, type Ref } from 'vue'

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

/** What is typed, and what was saved in its place at the time. */
export interface Typed<Fields> {
  fields: Partial<Fields>
  over: Partial<Fields>
}

/**
 * The fields of a form, which begin as they are saved:
 *
 *     const { form, hasInput } = useForm(() => address.value ?? newAddress())
 *
 * When the record arrives, or is loaded anew, what was typed in the meantime stays. Fields that are chosen `together`,
 * such as the levels of a region, stay together then.
 */
export function useForm<Fields extends object>(
  saved: () => Fields,
  { together = [] }: { together?: (keyof Fields)[][] } = {},
) {
  const form = ref(structuredClone(toRaw(saved()))) as Ref<Fields>
  let over: Partial<Fields> = {}
  let sent: Partial<Fields> = {}

  type Name = keyof Fields
  const filterGroups = (names: Name[], test: (name: Name) => boolean) =>
    names.filter((name) => test(name) || together.some((group) => group.includes(name) && group.some(test)))

  /** Raw, since what is reactive can't be cloned when it becomes the saved record. */
  const typedOver = (record: Fields) => {
    const own = toRaw(form.value)
    return pick(
      own,
      filterGroups(namesOf(own), (name) => !isSame(own[name], record[name])),
    )
  }

  watch(
    saved,
    (now, former) => {
      const typed = typedOver(former)
      form.value = { ...structuredClone(toRaw(now)), ...typed }
      const own = pick(
        now,
        namesOf(sent).filter((name) => isSame(sent[name], now[name])),
      )
      over = pick({ ...former, ...over, ...own }, namesOf(typedOver(now)))
    },
    // Nobody sees the new record beside the former fields.
    { flush: 'sync' },
  )

  /** The fields that differ from what is saved. */
  const typed = () => typedOver(saved())
  return {
    form,
    hasInput: computed(() => !isSame(form.value, saved())),
    typed,
    /** For a page that is loaded anew: all that is needed to go on. */
    keep(): Typed<Fields> {
      const fields = typed()
      return { fields, over: pick({ ...saved(), ...over }, namesOf(fields)) }
    },
    resume(kept: Typed<Fields>): void {
      Object.assign(form.value, kept.fields)
      over = kept.over
    },
    /** What others have saved meanwhile in the place of typed fields. `askAboutOthers` asks which of them counts. */
    disputed(): Partial<Fields> {
      const now = saved()
      const isNew = (name: Name) => name in over && !isSame(over[name], now[name])
      return pick(now, filterGroups(namesOf(typed()), isNew))
    },
    /** It is sent as it is now. Whoever types on before the answer comes isn't asked about their own change. */
    markSent(): void {
      sent = JSON.parse(JSON.stringify(form.value)) as Fields
    },
  }
}

const namesOf = <Fields extends object>(fields: Partial<Fields>) => Object.keys(fields) as (keyof Fields)[]

const pick = <Fields extends object>(record: Partial<Fields>, names: (keyof Fields)[]) =>
  Object.fromEntries(names.map((name) => [name, record[name]])) as Partial<Fields>
