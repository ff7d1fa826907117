import { computed, proxyRefs, shallowRef, watch } from 'vue'
import type { ProductDetail } from '@/platform/goods.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { useSharing } from '@/shared/share/useSharing.ts'
import { useDistributor } from '@/shared/team/distributor.ts'
import type { Detail } from './useDetail.ts'

/** Whether the product can be shared from its page, and what its shares say. */
export function useDetailSharing(detail: Detail, product: () => ProductDetail | undefined) {
  const { view, session, side } = usePage()
  const shown = shallowRef(false)
  /**
   * Whether there is a share button. In a browser the open mall leaves sharing to the browser's own menu, unless the
   * link has to name a distributor.
   */
  const hasWay = side !== 'Shop' || view.inApp || detail.isPromoted
  const isMember = !!detail.side.hasSharing && hasWay && session.SystemUserId !== undefined
  const sharing = isMember ? useSharing() : undefined
  const distributor = isMember && detail.isPromoted ? useDistributor() : undefined
  watch(
    () => detail.pid,
    () => void sharing?.renew(),
  )

  /** Whether the product can be shared now: goods ordered by a shopping list can't. */
  const isOpen = computed(() => {
    const shared = product()
    const isForList = session.hasShoppingLists && shared?.IsMultiActivity
    return !!sharing?.may && shared !== undefined && !isForList
  })

  async function open(): Promise<void> {
    if (!(await sharing?.allows())) return
    if (!distributor || (await distributor.ensureLoaded())) shown.value = true
  }

  return proxyRefs({
    shown,
    settings: computed(() => sharing?.settings),
    distributor: computed(() => distributor?.value),
    isOpen,
    open,
  })
}
