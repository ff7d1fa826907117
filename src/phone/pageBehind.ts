import { sessionStore } from './store.ts'

const handedOn = 'behind'
const handedOnFirst = 'firstPage'

/** In a browser: the address one step back, also for a page that took the place of another. */
export function pageBehind(): string {
  return (history.state as { behind?: string } | null)?.behind ?? document.referrer
}

/**
 * In a browser: no page came before this one. Only when it starts does the length of the history say so: steps that were
 * left since are counted, too.
 */
export function isFirstPage(): boolean {
  return (history.state as { isFirstPage?: boolean } | null)?.isFirstPage ?? history.length === 1
}

/** For a page that is about to be replaced by the next one. */
export function handOnPlace(): void {
  sessionStore.set(handedOn, pageBehind())
  handOnFirst()
}

/** The same, where what is behind is of no interest. */
export function handOnFirst(): void {
  if (isFirstPage()) sessionStore.set(handedOnFirst, 'true')
}

/** For a page that starts, perhaps in the place of another. */
export function takePlace(): void {
  const isFirst = sessionStore.get(handedOnFirst) !== null || isFirstPage()
  sessionStore.remove(handedOnFirst)
  if (isFirst) history.replaceState({ ...history.state, isFirstPage: true }, '')
  const behind = sessionStore.get(handedOn)
  if (behind === null) return
  sessionStore.remove(handedOn)
  history.replaceState({ ...history.state, behind }, '')
}
