import { computed, proxyRefs, shallowRef, watch } from 'vue'
import type { ProductDetail } from '@/platform/goods.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { getShareSettingsClient, type ClientShareSettings } from '@/shared/share/shareSettings.ts'
import type { Detail } from './useDetail.ts'

/** Whether the product can be shared from its page, and what its shares say. */
export function useDetailSharing(detail: Detail, product: () => ProductDetail | undefined) {
  const { view, session, side } = usePage()
  const shown = shallowRef(false)
  const settings = shallowRef<ClientShareSettings>()
  /** A browser has a menu of its own for the address of a mall's page, but not for what a distributor earns by. */
  const hasWay = side !== 'Shop' || view.inApp || detail.isPromoted
  const isMember = !!detail.side.hasSharing && hasWay && session.SystemUserId !== undefined

  watch(
    () => detail.pid,
    async (pid) => {
      if (!isMember) return
      const found = await getShareSettingsClient(session)
      if (pid === detail.pid) settings.value = found ?? settings.value
    },
    { immediate: true },
  )

  /** Goods of several promotions are bought through a list, which nobody else has. */
  const isOpen = computed(() => {
    const shared = product()
    const isForList = session.hasShoppingLists && shared?.IsMultiActivity
    return isMember && shared !== undefined && !isForList && settings.value?.isAllowShare !== false
  })

  return proxyRefs({ shown, settings, isOpen })
}
