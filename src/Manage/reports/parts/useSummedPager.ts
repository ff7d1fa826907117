import { shallowRef } from 'vue'
import type { Settled } from '@/platform/call.ts'
import type { LoadedRows } from '@/kit/list/pager.ts'
import { usePager, type PagerOptions } from '@/kit/list/usePager.ts'
import { useNewest } from '@/kit/page/useNewest.ts'

/** A paged list with sums over all its rows. Each page brings them, and the newest request counts. */
export function useSummedPager<Row extends object, Sums, Filter extends object>(
  load: (
    page: number,
    filter: Readonly<Filter>,
  ) => Promise<(LoadedRows<Row> & { sums: Sums | undefined }) | Settled>,
  options: PagerOptions<Row, Filter>,
) {
  const sums = shallowRef<Sums>()
  const begin = useNewest()
  async function loadWithSums(page: number, filter: Readonly<Filter>) {
    const isNewest = begin()
    const reply = await load(page, filter)
    if ('rows' in reply && isNewest()) sums.value = reply.sums
    return reply
  }
  return { pager: usePager<Row, Filter>(loadWithSums, options), sums }
}
