import { shallowRef, watch } from 'vue'
import { cameBack } from '@/shared/list/useKeptPlace.ts'
import { viewStorage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { JudgeAttName, type OrderFilter } from './orderFilter.ts'

interface Shown {
  tab: number
  filter: OrderFilter
  /** Rises with each filter, so that its lists start anew. */
  turn: number
}

/** The tab and the filter of the list. A page that is loaded again, as after a payment, goes on with them. */
export function useOrderFilter() {
  const { view, launch } = usePage()
  const kept = viewStorage(view.id)
  const key = `shown${view.query}`

  function read(): Shown | undefined {
    const text = view.inApp || cameBack() ? kept.get(key) : undefined
    try {
      return text ? (JSON.parse(text) as Shown) : undefined
    } catch {
      return undefined
    }
  }

  const start = read() ?? { ...JudgeAttName(launch.text('attName')), turn: 0 }
  const tab = shallowRef(start.tab)
  const filter = shallowRef(start.filter)
  const turn = shallowRef(start.turn)
  watch([tab, turn], () => {
    kept.set(key, JSON.stringify({ tab: tab.value, filter: filter.value, turn: turn.value } satisfies Shown))
  })

  function filtrateOrder(changes: Partial<OrderFilter>): void {
    filter.value = { ...filter.value, ...changes }
    turn.value++
  }

  return { tab, filter, turn, filtrateOrder }
}
