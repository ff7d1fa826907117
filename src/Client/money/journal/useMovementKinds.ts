import { shallowReactive } from 'vue'
import { waiting } from '@/phone/waiting.ts'
import type { PaymentFilter } from '@/platform/customer.ts'
import type { PaymentRecord } from '@/platform/payment.ts'

/** The tabs of the deposit's ledger: all, and one for each kind of movement. */
export const kindNames = ['全部', '现金充值', '返点', '订单付款', '退款', '其他充值', '其他付款']

const nameOf = ({ PaymentNo, CreateTimeStr, Money }: PaymentRecord) =>
  [PaymentNo, CreateTimeStr, Money].join()

/**
 * Finds the kind of each movement of the deposit. Rows don't name it: it is that of the tab which lists them. So all
 * tabs load with the page, and for older rows of "全部" the others are read as far back.
 */
export function useMovementKinds(
  load: (tab: number, page: number, filter: PaymentFilter) => Promise<object>,
) {
  const kinds = shallowReactive(new Map<string, string>())
  /** How far the tabs were read under a filter: the last page, and the time of its last row; "" at the list's end. */
  const reached = new WeakMap<PaymentFilter, Map<number, { page: number; time: string }>>()

  /** The tabs whose last page didn't come. */
  const missing = shallowReactive(new Set<number>())
  /** How far "全部" was read last. */
  let whole: { time: string; filter: PaymentFilter } | undefined

  const kindOf = (row: PaymentRecord) => kinds.get(nameOf(row))

  function note(rows: readonly PaymentRecord[], tab: number, page: number, filter: PaymentFilter): void {
    const known = reached.get(filter) ?? new Map<number, { page: number; time: string }>()
    reached.set(filter, known)
    const time = rows.at(-1)?.CreateTimeStr ?? ''
    // After a refresh "全部" may have newer rows than the other tabs: they load anew.
    const isNewer = !tab && page === 1 && known.has(0) && rows.some((row) => !kindOf(row))
    if (tab) for (const row of rows) kinds.set(nameOf(row), kindNames[tab] ?? '')
    if (page > (known.get(tab)?.page ?? 0)) known.set(tab, { page, time: rows.length < 20 ? '' : time })
    missing.delete(tab)
    if (tab) return
    whole = { time, filter }
    for (const kind of kindNames.keys())
      if (kind) void (isNewer ? load(kind, 1, filter) : readBack(kind, time, filter))
  }

  async function readBack(tab: number, time: string, filter: PaymentFilter): Promise<void> {
    for (let before = -1; ;) {
      const last = reached.get(filter)?.get(tab)
      const isFarEnough = last ? !last.time || last.time < time : !missing.has(tab)
      const page = last?.page ?? 0
      // Stops where a page didn't load, or it would be asked for again and again.
      if (isFarEnough || page === before) return
      before = page
      await load(tab, page + 1, filter)
    }
  }

  /** Asks again for what didn't come: the newest rows, or older ones. */
  function retry(): void {
    if (!whole) return
    const { time, filter } = whole
    const reload = async (tab: number) => {
      await load(tab, 1, filter)
      if (!missing.has(tab)) await readBack(tab, time, filter)
    }
    void waiting.until(Promise.all([...missing].map(reload)))
  }

  return { kindOf, note, missing, retry }
}
