import type { BackActions } from './backActions.ts'

/** Browsers have it before TypeScript does. */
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
 * In a phone browser the back key leads out of the page, with what was typed. Browsers that let a page have the key
 * hand it over for as long as there is something for back to do; `lists` are asked in their order.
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
