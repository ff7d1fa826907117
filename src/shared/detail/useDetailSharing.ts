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
  /** A browser has a menu of its own for the address of a mall's page, but not for what a distributor earns by. */
  const hasWay = side !== 'Shop' || view.inApp || detail.isPromoted
  const isMember = !!detail.side.hasSharing && hasWay && session.SystemUserId !== undefined
  const sharing = isMember ? useSharing() : undefined
  const distributor = isMember && detail.isPromoted ? useDistributor() : undefined
  watch(
    () => detail.pid,
    () => void sharing?.renew(),
  )

  /** Goods of several promotions are bought through a list, which nobody else has. */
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
