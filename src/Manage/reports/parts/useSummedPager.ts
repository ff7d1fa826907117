import { shallowRef } from 'vue'
import type { Settled } from '@/platform/call.ts'
import type { LoadedRows } from '@/kit/list/pager.ts'
import { usePager, type PagerOptions } from '@/kit/list/usePager.ts'

/** A paged list with sums over all its rows. Each page brings them, and the newest request counts. */
export function useSummedPager<Row extends object, Sums, Filter extends object>(
  load: (
    page: number,
    filter: Readonly<Filter>,
  ) => Promise<(LoadedRows<Row> & { sums: Sums | undefined }) | Settled>,
  options: PagerOptions<Row, Filter>,
) {
  const sums = shallowRef<Sums>()
  let newest = 0
  async function loadWithSums(page: number, filter: Readonly<Filter>) {
    const turn = ++newest
    const reply = await load(page, filter)
    if ('rows' in reply && turn === newest) sums.value = reply.sums
    return reply
  }
  return { pager: usePager<Row, Filter>(loadWithSums, options), sums }
}
