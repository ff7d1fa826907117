import { shallowRef } from 'vue'
import type { Settled } from '@/platform/call.ts'
import type { LoadedRows } from '@/shared/list/pager.ts'
import { usePager, type PagerOptions } from '@/shared/list/usePager.ts'

/** A list whose pages bring the sums of the whole beside their rows. The newest request says what they are. */
export function useSummedPager<Row extends object, Sums>(
  load: (page: number) => Promise<(LoadedRows<Row> & { sums: Sums | undefined }) | Settled>,
  options?: PagerOptions<Row>,
) {
  const sums = shallowRef<Sums>()
  let newest = 0
  const pager = usePager<Row>(async (page) => {
    const turn = ++newest
    const reply = await load(page)
    if ('rows' in reply && turn === newest) sums.value = reply.sums
    return reply
  }, options)
  return { pager, sums }
}
