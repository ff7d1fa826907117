import { watch } from 'vue'
import type { EventName } from '@/phone/events.ts'
import { useView } from '@/phone/view.ts'
import type { PageReply } from '@/kit/list/pager.ts'
import { usePager } from '@/kit/list/usePager.ts'

/** The rows of a tab: they load when it is first shown, and anew when another page tells of a change. */
export function useToldPager<Row extends object>(
  load: (page: number) => Promise<PageReply<Row>>,
  isActive: () => boolean,
  change: EventName,
  key: (row: Row) => string,
) {
  const pager = usePager(load, { key, pageSize: 20, immediate: false })
  let isLoaded = false
  watch(
    isActive,
    (isShown) => {
      if (isShown && !isLoaded) void pager.restart()
      isLoaded ||= isShown
    },
    { immediate: true },
  )
  useView().on(change, () => void (isLoaded && pager.restart()))
  return pager
}
