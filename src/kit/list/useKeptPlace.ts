import { nextTick, readonly, shallowRef, watch, type Ref } from 'vue'
import { parseRecord } from '@/phone/parseRecord.ts'
import { useView } from '@/phone/view.ts'
import { cameBack } from '@/kit/session/historyEntry.ts'
import { useEventListener, useTimeout } from '@/kit/page/listeners.ts'
import { viewStorage } from '@/kit/session/storage.ts'
import type { Pager } from './usePager.ts'

/** The row at the top of the screen, and how far it has gone under the edge. */
interface Place {
  row: number
  under: number
}

/** No more pages than this are loaded to reach the former place. */
const mostPages = 10
/** About as many rows fill the screen. Without them below it, a row can't be scrolled up to its place. */
const screenful = 8

/**
 * Brings a list back to where it was, after a reload and after going back in a phone browser. A page that filters its
 * list keeps the filter as well (`useKeptValue`). True while the rows up to the place are on their way.
 */
export function useKeptPlace<Row extends object>(
  pager: Pager<Row>,
  list: Readonly<Ref<HTMLElement | null>>,
  scroller: Readonly<Ref<HTMLElement | null>>,
  name = '',
): Readonly<Ref<boolean>> {
  const view = useView()
  const stored = viewStorage(view.id)
  const key = `place.${name}${view.page}${view.query}`
  // A new visit starts at the top: the place of an earlier one goes.
  if (!view.inApp && !cameBack()) stored.remove(key)
  const place = read(stored.get(key))
  const isReturning = shallowRef(place !== undefined)
  if (place) void comeBack(place)

  async function comeBack({ row, under }: Place) {
    await firstRows(pager)
    for (let page = 1; page < mostPages && pager.rows.length < row + screenful; page++) {
      if (pager.isEnd || pager.failure || pager.isAnother) break
      await pager.more()
    }
    isReturning.value = false
    await nextTick()
    const element = rowsOf(list.value)[row]
    if (!element || !scroller.value || pager.isAnother) return
    // Safari can't scroll to a row whose block has no layout yet. Asking for the row's position makes it lay that out.
    element.getBoundingClientRect()
    element.scrollIntoView()
    scroller.value.scrollTop += under
  }

  function keep() {
    if (!scroller.value || isReturning.value) return
    const edge = scroller.value.getBoundingClientRect().top
    // Asking where a row is makes the browser lay out its block, so only the block in sight is asked.
    const reaches = (element: Element) => element.getBoundingClientRect().bottom > edge
    const element = [...(blocksOf(list.value).find(reaches)?.children ?? [])].find(reaches)
    const row = element ? rowsOf(list.value).indexOf(element) : -1
    const top = element?.getBoundingClientRect().top ?? edge
    if (row < 0 || scroller.value.scrollTop === 0) stored.remove(key)
    else stored.set(key, JSON.stringify({ row, under: Math.round(edge - top) } satisfies Place))
  }
  const { start } = useTimeout(keep, 300)
  useEventListener(scroller, 'scroll', start, { passive: true })

  return readonly(isReturning)
}

/** Settles when the first rows have come, or failed to. */
function firstRows<Row extends object>(pager: Pager<Row>): Promise<void> {
  const isSettled = () => pager.loading === undefined && pager.state !== 'starting'
  return new Promise((resolve) => watch(isSettled, (isNow) => isNow && resolve(), { immediate: true }))
}

function blocksOf(list: HTMLElement | null): Element[] {
  return [...(list?.querySelectorAll(':scope > .row-block') ?? [])]
}

function rowsOf(list: HTMLElement | null): Element[] {
  return blocksOf(list).flatMap((block) => [...block.children])
}

function read(text: string | undefined): Place | undefined {
  const { row, under } = parseRecord<Partial<Place>>(text) ?? {}
  return typeof row === 'number' && typeof under === 'number' ? { row, under } : undefined
}
