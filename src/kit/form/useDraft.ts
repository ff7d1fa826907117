import { ref, shallowRef, toRaw, watch, type Ref } from 'vue'
import { resolveConflicts } from './resolveConflicts.ts'
import { changedNames, merge, type Shape, type Winner } from './merge.ts'

/**
 * What is typed in a sheet, until it is confirmed:
 *
 *     const { draft, settle } = useDraft(shown, () => ({ text }), () => ({ rows: { text: title } }))
 *     const save = async () => { const settled = await settle(); if (settled) emit('save', settled.text) }
 *
 * What wasn't touched follows the record below the open sheet. `settle` asks whose change counts where both have changed
 * the same, and answers what is to be saved; undefined when that was left open. `settled` does it without a question.
 */
export function useDraft<Fields extends object>(
  shown: Ref<boolean>,
  read: () => Fields,
  shape: () => Shape<Fields>,
) {
  const draft = ref(read()) as Ref<Fields>
  /** The base version for `merge`: the record from before the changes made here. */
  const before = shallowRef(read())
  /** What was saved from here: when the record has it, others haven't changed anything. */
  let sent: Fields | undefined

  const mergeWith = (mine: Fields, winner?: Winner) =>
    merge<Fields>(shape(), { before: before.value, mine: toRaw(mine), now: read(), sent }, winner)
  function take(merged: ReturnType<typeof mergeWith>): Fields {
    before.value = merged.before
    draft.value = { ...merged.value }
    return merged.value
  }

  watch(
    [shown, read],
    ([isShown], [wasShown]) => {
      if (!isShown) return
      if (wasShown) return void take(mergeWith(draft.value))
      sent = undefined
      take({ value: read(), before: read(), conflicts: [] })
    },
    { immediate: true },
  )

  const isChanged = () => changedNames(shape(), before.value, draft.value).length > 0

  /**
   * Merges the draft with the record; undefined on a conflict without a `winner`. `wanted` is saved in place of the
   * draft.
   */
  function settled(wanted = draft.value, winner?: Winner): Fields | undefined {
    const merged = mergeWith(wanted, winner)
    return merged.conflicts.length && !winner ? undefined : (sent = take(merged))
  }
  async function settle(wanted = draft.value): Promise<Fields | undefined> {
    const known = settled(wanted)
    if (known) return known
    const winner = await resolveConflicts(mergeWith(wanted).conflicts)
    return winner && settled(wanted, winner)
  }

  return { draft, isChanged, settle, settled }
}
