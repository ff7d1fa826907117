import { framedEntry } from '@/phone/pageFrame.ts'
import type { View } from '@/phone/view.ts'
import { newRecordId } from './newRecordId.ts'

interface Entry {
  entry: string
  /** The start time of the document that made the entry. */
  madeAt: number
}

/**
 * In a browser: the id of this page's history entry. A reload and the way back find the same one, a new visit gets its
 * own. "" in the app, where what belongs to a view goes with it.
 */
export function historyEntry({ inApp }: View): string {
  if (inApp) return ''
  const framed = framedEntry()
  if (framed) return framed
  const state = history.state as Partial<Entry> | null
  const madeAt = performance.timeOrigin
  // Entering the open page's address again is a new visit, though the browser keeps the history state.
  if (state?.entry && (state.madeAt === madeAt || cameBack())) return state.entry
  const entry = newRecordId()
  history.replaceState({ ...state, entry, madeAt } satisfies Entry, '')
  return entry
}

/** In a browser: gives this page the id of a former entry, so that it finds what was kept there. */
export function continueEntry(entry: string): void {
  history.replaceState({ ...history.state, entry, madeAt: performance.timeOrigin } satisfies Entry, '')
}

/** In a browser: when this place in the history was made. */
export function madeAt(view: View): number {
  historyEntry(view)
  return (history.state as Entry).madeAt
}

/** In a browser: the page was there before, as after a reload or on the way back. */
export function cameBack(): boolean {
  const [navigation] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[]
  return navigation?.type === 'reload' || navigation?.type === 'back_forward'
}
