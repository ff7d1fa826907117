import { sessionStore } from './store.ts'

const handedOn = 'behind'
const handedOnFirst = 'firstPage'

/** In a browser: the address one step back, also for a page that took the place of another. */
export function pageBehind(): string {
  return (history.state as { behind?: string } | null)?.behind ?? document.referrer
}

/**
 * In a browser: whether no page came before this one. The length of the history only says so at the start, since it
 * also counts later steps.
 */
export function isFirstPage(): boolean {
  return (history.state as { isFirstPage?: boolean } | null)?.isFirstPage ?? history.length === 1
}

/** Before another page takes this one's place: hands on what lies behind it. */
export function handOnPlace(): void {
  sessionStore.set(handedOn, pageBehind())
  handOnFirst()
}

/** Before another page takes this one's place: hands on only whether it is the first one. */
export function handOnFirst(): void {
  if (isFirstPage()) sessionStore.set(handedOnFirst, 'true')
}

/** When a page starts: takes over what the page before it in this place has handed on, if there was one. */
export function takePlace(): void {
  const isFirst = sessionStore.get(handedOnFirst) !== null || isFirstPage()
  sessionStore.remove(handedOnFirst)
  if (isFirst) history.replaceState({ ...history.state, isFirstPage: true }, '')
  const behind = sessionStore.get(handedOn)
  if (behind === null) return
  sessionStore.remove(handedOn)
  history.replaceState({ ...history.state, behind }, '')
}
