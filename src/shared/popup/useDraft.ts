import { ref, shallowRef, watch, type Ref } from 'vue'
import { askWhose } from '@/shared/form/askWhose.ts'
import { changedNames, merge, type Shape } from '@/shared/form/merge.ts'

/**
 * What is typed in a sheet, until it is confirmed:
 *
 *     const { draft, settle } = useDraft(shown, () => ({ text }), () => ({ rows: { text: title } }))
 *     const save = async () => { const settled = await settle(); if (settled) emit('save', settled.text) }
 *
 * What wasn't touched follows the record below the open sheet. `settle` asks whose change counts where both have changed
 * the same, and answers what is to be saved; undefined when that was left open.
 */
export function useDraft<Fields extends object>(
  shown: Ref<boolean>,
  read: () => Fields,
  shape: () => Shape<Fields>,
) {
  const draft = ref(read()) as Ref<Fields>
  /** The record, as each row was when it was changed here. */
  const before = shallowRef(read())

  const mergeWith = (mine: Fields, winner?: 'mine' | 'theirs') =>
    merge<Fields>(shape(), { before: before.value, mine, now: read() }, winner)
  function take({ value, before: since }: ReturnType<typeof mergeWith>): Fields {
    before.value = since
    return (draft.value = value)
  }

  watch(
    [shown, read],
    ([isShown], [wasShown]) => {
      if (isShown && wasShown) take(mergeWith(draft.value))
      else if (isShown) take({ value: read(), before: read(), both: [] })
    },
    { immediate: true },
  )

  const isChanged = () => changedNames(shape(), before.value, draft.value).length > 0

  /** `wanted` is what a button puts in place of the draft. */
  async function settle(wanted: Fields = draft.value): Promise<Fields | undefined> {
    const merged = mergeWith(wanted)
    if (!merged.both.length) return take(merged)
    const winner = await askWhose(merged.both)
    return winner && take(mergeWith(wanted, winner))
  }

  return { draft, isChanged, settle }
}
