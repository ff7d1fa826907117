import { watch } from 'vue'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import type { PageReply } from './pager.ts'
import { usePager, type PagerOptions } from './usePager.ts'

/**
 * The rows of one tab among others: they load when the tab is first shown, and are up to date whenever it is; with
 * `still` they stay as they came.
 */
export function useTabPager<Row extends object, Filter extends object = object>(
  load: (page: number, filter: Readonly<Filter>) => Promise<PageReply<Row>>,
  isActive: () => boolean,
  { still, ...options }: Omit<PagerOptions<Row, Filter>, 'immediate'> & { still?: boolean },
) {
  const pager = usePager<Row, Filter>(load, { ...options, immediate: false })
  let isLoaded = false
  /** Whether the rows may have changed on another page since they were loaded. */
  let isOld = false

  function show(): void {
    if (!isActive()) return
    if (!isLoaded) void pager.restart()
    else if (isOld) void pager.renew()
    isLoaded = true
    isOld = false
  }
  watch(isActive, show, { immediate: true })
  useShownAgain(() => {
    isOld = !still
    show()
  })
  return pager
}
