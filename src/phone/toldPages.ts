import type { ViewId } from './address.ts'
import { parseRecord } from './parseRecord.ts'
import { sessionStore } from './store.ts'

const everyPage = '*'
const reloadKey = (id: string) => `told.${id}`
const eventsKey = 'toldEvents'

/** By the events' names: the newest one of each. */
type Events = Record<string, { at: number; detail?: unknown }>
const readEvents = () => parseRecord<Events>(sessionStore.get(eventsKey)) ?? {}

/**
 * In a browser: notes that every page on the way back, or only the one with this id, is to load anew when the browser
 * restores it.
 */
export function noteReload(id: ViewId | typeof everyPage = everyPage): void {
  sessionStore.set(reloadKey(id), String(Date.now()))
}

/** Whether a page was told to load anew after `since`. */
export const mustReload = (id: ViewId, since: number): boolean =>
  [id, everyPage].some((told) => Number(sessionStore.get(reloadKey(told))) > since)

/**
 * Notes an event of the window, which in the app reaches all views at once. In a browser the pages on the way back hear
 * it when they are restored.
 */
export function noteEvent(name: string, detail?: unknown): void {
  sessionStore.set(eventsKey, JSON.stringify({ ...readEvents(), [name]: { at: Date.now(), detail } }))
}

/** The events that other pages have noted after `since`. */
export const eventsAfter = (since: number): CustomEvent[] =>
  Object.entries(readEvents())
    .filter(([, { at }]) => at > since)
    .map(([name, { detail }]) => new CustomEvent(name, { detail }))
