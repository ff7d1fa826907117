import { nextTick, watch, type WatchSource } from 'vue'

/**
 * Scroll anchoring, which Safari lacks: the visible rows stay in place when others are inserted above them. At the top
 * of the list the new rows show.
 */
export function useStillRows(scroller: () => HTMLElement | null | undefined, rows: WatchSource): void {
  watch(rows, async () => {
    const content = scroller()
    if (!content?.scrollTop) return
    const edge = content.getBoundingClientRect().top
    const inSight = [...content.querySelectorAll('li')].find(
      (row) => row.getBoundingClientRect().bottom > edge,
    )
    const before = inSight?.getBoundingClientRect().top ?? 0
    await nextTick()
    if (inSight?.isConnected) content.scrollTop += inSight.getBoundingClientRect().top - before
  })
}
