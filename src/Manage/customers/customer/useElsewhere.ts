/*
 * Suggests where to look when a list comes out empty. A watcher counts the matches in the other
 * pool for the current search, and the returned computed turns that number, or the list's own
 * counts, into a text and a button.
 */
import { computed, shallowRef, watch } from 'vue'
import { usePage } from '@/kit/session/usePage.ts'
import type { Customers } from './useCustomers.ts'

/** For an empty list: where else there are matching customers; undefined when that isn't known. */
export function useElsewhere(list: Customers) {
  const { session } = usePage()

  const others = shallowRef(0)
  watch(
    () => list.pager.isEmpty && list.hasPublic && session.isNewCrm && list.asked.search.trim(),
    async (search, _, onCleanup) => {
      // Reset before the early return, so that no number from an earlier search lingers.
      others.value = 0
      if (!search) return
      let isWanted = true
      // Runs when the watched value changes again, so a late answer to an older search is dropped.
      onCleanup(() => (isWanted = false))
      const found = await list.countOthers()
      if (isWanted) others.value = found
    },
  )

  return computed((): { text: string; action: string; go: () => unknown } | undefined => {
    const { scope, city, search } = list.asked
    const [own, other] = list.pool === 2 ? ['公共客户', '我的客户'] : ['我的客户', '公共客户']
    const what = search.trim() ? `没有“${search.trim()}”` : '暂无客户'
    // Widening the scope comes before switching pools; scope 1 has nothing left to widen.
    if (list.isCrm && scope !== 1 && list.counts?.totalQty) {
      const place = scope === 2 ? city.name : '其他城市'
      return { text: place + what, action: '查看全部客户', go: () => list.ask({ scope: 1 }) }
    }
    if (!others.value) return undefined
    // Scope 1 is passed because countOthers counted with it; choosePool would otherwise keep the
    // present scope.
    const go = () => list.choosePool(list.pool === 2 ? 1 : 2, 1)
    return { text: `${own}中${what}`, action: `${other}中有${others.value}个`, go }
  })
}
