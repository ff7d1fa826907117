import { nextTick, watch, type WatchSource } from 'vue'

/**
 * Keeps the rows in sight in place when others come in above them. Some browsers do that themselves, Safari doesn't. At
 * the top of the list new rows are to be seen.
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
