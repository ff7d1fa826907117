import type { ViewId } from './address.ts'
import { sessionStore } from './store.ts'

const every = '*'
const keyOf = (id: string) => `told.${id}`

/**
 * In a browser: notes that other pages were told something, or only the one with this id. One that the browser has kept
 * for the way back hears of it when it is restored.
 */
export function noteTold(id: ViewId | typeof every = every): void {
  sessionStore.set(keyOf(id), String(Date.now()))
}

/** Whether a page was told something after `since`. */
export const wasTold = (id: ViewId, since: number): boolean =>
  [id, every].some((told) => Number(sessionStore.get(keyOf(told))) > since)
