import { onScopeDispose, shallowRef, watch, type ShallowRef } from 'vue'
import { parseRecord } from '@/phone/parseRecord.ts'
import { useView, type View } from '@/phone/view.ts'
import { historyEntry } from './historyEntry.ts'
import { viewStorage } from './storage.ts'

/**
 * Each visit to a page has values of its own. In a browser the history entry tells it: the address may change during a
 * visit.
 */
const keyOf = (view: View, name: string) => name + (view.inApp ? view.query : historyEntry(view))

const inUse = new WeakMap<View, Set<string>>()
const typedIn = new WeakMap<View, Set<string>>()

/** Removes kept values once they were sent or given up: in a browser, going forward opens the page once more. */
export function forgetKept(view: View, ...names: string[]): void {
  for (const name of names) viewStorage(view.id).remove(keyOf(view, name))
}

/** Removes what was typed on this page, when its user gives it up. */
export const forgetTyped = (view: View): void => forgetKept(view, ...(typedIn.get(view) ?? []))

const isRecord = (value: unknown): value is Record<string, unknown> =>
  !!value && typeof value === 'object' && !Array.isArray(value)

/** What was kept, with the fields of `start` that it lacks: a former release of the client didn't know them. */
function completed(kept: unknown, start: unknown): unknown {
  if (!isRecord(kept) || !isRecord(start)) return kept
  const added = Object.entries(start).map(([name, value]) => [
    name,
    name in kept ? completed(kept[name], value) : value,
  ])
  return { ...kept, ...Object.fromEntries(added) }
}

/**
 * What a page shows, such as its tab and filter: kept when it is loaded anew, and on the way back to it in a browser.
 * A field that may be missing later is missing in `start`, too.
 */
export function useKeptValue<Value extends object>(
  name: string,
  start: () => Value,
  /**
   * `typed`: removed when the page is left without saving. `ofVisit`: removed also when another page takes this one's
   * place in its view, as in a top-up.
   */
  { typed = false, ofVisit = false } = {},
): ShallowRef<Value> {
  const view = useView()
  reserve(view, name)
  if (typed) typedIn.set(view, (typedIn.get(view) ?? new Set()).add(name))
  const stored = viewStorage(view.id)
  const key = keyOf(view, name)
  const kept = parseRecord(stored.get(key))
  const value: ShallowRef<Value> = shallowRef(kept ? (completed(kept, start()) as Value) : start())
  watch(value, (now) => stored.set(key, JSON.stringify(now)))
  if (ofVisit) whenReplaced(view, () => stored.remove(key))
  return value
}

/**
 * Runs `action` when another page takes this one's place in its view, but not when this one is loaded again, as after a
 * repeated login.
 */
function whenReplaced(view: View, action: () => void): void {
  const { page, query } = view
  // In a microtask, since the page ends before its view has the next page's address.
  onScopeDispose(() => queueMicrotask(() => (view.page !== page || view.query !== query) && action()))
}

/** Refuses a second value under the same name: they would overwrite each other. */
function reserve(view: View, name: string): void {
  const names = inUse.get(view) ?? new Set()
  inUse.set(view, names)
  if (names.has(name)) throw new Error(`Something else of this page is kept as "${name}".`)
  names.add(name)
  onScopeDispose(() => names.delete(name))
}
