import { sessionStore } from './store.ts'

const handedOn = 'behind'

/** In a browser: the address one step back, also for a page that took the place of another. */
export function pageBehind(): string {
  return (history.state as { behind?: string } | null)?.behind ?? document.referrer
}

/** For a page that is about to be replaced by the next one. */
export function handOnPlace(): void {
  sessionStore.set(handedOn, pageBehind())
}

/** For a page that starts, perhaps in the place of another. */
export function takePlace(): void {
  const behind = sessionStore.get(handedOn)
  if (behind === null) return
  sessionStore.remove(handedOn)
  history.replaceState({ ...history.state, behind }, '')
}
