import { computed, proxyRefs, reactive, shallowRef, watch } from 'vue'
import type { CustomerListItem } from '@/platform/customerList.ts'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import type { Customers } from './useCustomers.ts'

/** What several customers are being chosen for. */
export type BatchMode = 'formal' | 'delete' | 'statistics' | 'transfer'

/** Whether a customer can be ticked: multi-level and disabled ones can't be transferred. */
export const canTick = ({ IsMultiLevel, IsBan }: CustomerListItem, mode: BatchMode | undefined): boolean =>
  mode !== 'transfer' || !(IsMultiLevel || IsBan)

/** Several customers of the list, ticked for one action. */
export function useBatch(list: Customers) {
  const { pager } = list
  /** Kept for browsers, where opening the statistics page and coming back reloads this one. */
  const kept = useKeptValue<{ mode?: BatchMode; ids: readonly string[]; takesAll: boolean }>('batch', () => ({
    ids: [],
    takesAll: false,
  }))
  const mode = shallowRef(kept.value.mode)
  /** The ids of the ticked customers, as a reactive set: a tick redraws only its own block of the list. */
  const ticked = reactive(new Set(kept.value.ids))
  /** Everything is ticked, also rows that load later. */
  const takesAll = shallowRef(kept.value.takesAll)
  watch(
    () => ({ mode: mode.value, ids: [...ticked], takesAll: takesAll.value }),
    (now) => (kept.value = now),
  )

  const tickable = computed(() => (mode.value ? pager.rows.filter((row) => canTick(row, mode.value)) : []))
  const chosen = computed(() => tickable.value.filter(({ Id }) => ticked.has(Id)))
  /** The customers of the running action. Rows that load while its question is open don't join them. */
  const named = shallowRef<readonly CustomerListItem[]>([])
  const CusIds = computed(() => named.value.map(({ Id }) => Id).join(','))
  const isAll = () => !!chosen.value.length && chosen.value.length === tickable.value.length

  watch(
    () => pager.rows,
    (rows, former) => {
      if (!rows.length) return void (former.length && ticked.clear())
      if (!takesAll.value) return
      const known = new Set(former)
      for (const row of rows) if (!known.has(row)) ticked.add(row.Id)
      takesAll.value = isAll()
    },
    { flush: 'sync' },
  )

  function forget() {
    ticked.clear()
    takesAll.value = false
  }

  function enter(next: BatchMode | undefined) {
    mode.value = next
    forget()
  }

  function tick({ Id }: CustomerListItem) {
    if (!ticked.delete(Id)) ticked.add(Id)
    takesAll.value = isAll()
  }

  function tickAll(isTicked: boolean) {
    ticked.clear()
    if (isTicked) for (const { Id } of pager.rows) ticked.add(Id)
    takesAll.value = isTicked
  }

  /** Leaves the selection, and the search that led to it. */
  function cancel() {
    enter(undefined)
    void list.ask({ search: '' })
  }

  /** Fixes the ticked customers for the next action. */
  const nameChosen = () => (named.value = chosen.value)

  /** After the action: unticks all customers and reloads the list. */
  async function finish() {
    forget()
    await pager.restart()
  }

  return proxyRefs({
    mode,
    ticked,
    takesAll,
    chosen,
    named,
    CusIds,
    enter,
    tick,
    tickAll,
    cancel,
    nameChosen,
    finish,
  })
}

export type Batch = ReturnType<typeof useBatch>
