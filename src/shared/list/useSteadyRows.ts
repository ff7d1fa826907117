import { nextTick, watch } from 'vue'

/**
 * What is in the middle of the screen stays there when other rows come or go above it. Safari doesn't see to that, and a
 * finger would meet another row than it was meant for.
 */
export function useSteadyRows(rows: () => readonly unknown[]): void {
  if (CSS.supports('overflow-anchor', 'auto')) return
  // Before the rows are drawn anew.
  watch(rows, () => {
    const row = document.elementFromPoint(innerWidth / 2, innerHeight / 2)?.closest('li')
    const scroller = row?.closest('.page-content')
    if (!row || !scroller?.scrollTop) return
    const { top } = row.getBoundingClientRect()
    void nextTick(() => {
      if (row.isConnected) scroller.scrollTop += row.getBoundingClientRect().top - top
    })
  })
}
