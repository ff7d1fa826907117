import { shallowRef, watch, type ShallowRef } from 'vue'
import { parseRecord } from '@/phone/parseRecord.ts'
import { useView, type View } from '@/phone/view.ts'
import { historyEntry } from '@/shared/page/historyEntry.ts'
import { viewStorage } from '@/shared/session/storage.ts'

/** A new visit starts afresh. */
const keyOf = (view: View, name: string) => name + view.query + historyEntry(view)

/** For what was sent, or given up: in a browser the way forward leads to the page once more. */
export function forgetKept(view: View, ...names: string[]): void {
  for (const name of names) viewStorage(view.id).remove(keyOf(view, name))
}

/** What a page shows, such as its tab and filter: kept when it is loaded anew, and on the way back to it in a browser. */
export function useKeptValue<Value extends object>(name: string, start: () => Value): ShallowRef<Value> {
  const view = useView()
  const stored = viewStorage(view.id)
  const key = keyOf(view, name)
  const value: ShallowRef<Value> = shallowRef<Value>(parseRecord<Value>(stored.get(key)) ?? start())
  watch(value, (now) => stored.set(key, JSON.stringify(now)))
  return value
}
