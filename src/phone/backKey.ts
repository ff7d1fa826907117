import type { BackActions } from './backActions.ts'

/** Missing in TypeScript's own types. */
interface CloseWatcher {
  onclose: (() => void) | null
  destroy(): void
}

declare global {
  interface Window {
    CloseWatcher?: new () => CloseWatcher
  }
}

/**
 * Makes the back key of a phone browser run back actions, where it would leave the page and lose what was typed. Only
 * browsers with `CloseWatcher` allow that. `lists` are asked in their order.
 */
export function takeBackKey(lists: readonly BackActions[]): void {
  const { CloseWatcher } = window
  if (!CloseWatcher) return
  let watcher: CloseWatcher | undefined

  const follow = () => {
    const isWanted = lists.some(({ size }) => size > 0)
    if (isWanted === !!watcher) return
    watcher?.destroy()
    watcher = isWanted ? new CloseWatcher() : undefined
    if (watcher) watcher.onclose = pressed
  }
  const pressed = () => {
    watcher = undefined
    lists.some((list) => list.run())
    // The back action of a popup that was just closed is removed only a moment later.
    setTimeout(follow)
  }
  for (const list of lists) list.onChange = follow
}
