import { watch } from 'vue'
import { useShownAgain } from '@/shared/page/useShownAgain.ts'
import type { PageReply } from './pager.ts'
import { usePager, type PagerOptions } from './usePager.ts'

/** The rows of one tab among others: they load when the tab is first shown, and are up to date whenever it is. */
export function useTabPager<Row extends object>(
  load: (page: number) => Promise<PageReply<Row>>,
  isActive: () => boolean,
  options: Omit<PagerOptions<Row>, 'immediate'>,
) {
  const pager = usePager<Row>(load, { ...options, immediate: false })
  let isLoaded = false
  /** Something may have happened to the rows on another page. */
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
    isOld = true
    show()
  })
  return pager
}
