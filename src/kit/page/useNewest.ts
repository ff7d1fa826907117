import { onScopeDispose } from 'vue'

/**
 * Replies may overtake each other: drops those that aren't the newest, and what is still on its way when the page
 * closes.
 *
 *     const begin = useNewest()
 *
 *     const isNewest = begin()
 *     const reply = await GetArea({ AreaParentId })
 *     if (!isNewest()) return
 *
 * `begin()` alone gives up what was asked for before.
 */
export function useNewest(): () => () => boolean {
  let newest = 0
  function begin(): () => boolean {
    const turn = ++newest
    return () => turn === newest
  }
  onScopeDispose(begin)
  return begin
}
