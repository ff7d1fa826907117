/*
 * Joins the tab list, taken once when `useClientTabs` is called, with marks that stay live through
 * `computed`. A later change of session or `IsLifeHouse` doesn't alter which tabs there are, only
 * badge and dot follow.
 */
import { computed } from 'vue'
import { useCartBadge } from '@/shared/cart/useCartBadge.ts'
import { storage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { clientTabs } from './tabs.ts'

/** The ordering side's tabs with their marks. */
export function useClientTabs() {
  const { view, session } = usePage()
  const { CartTip, messageTip, Judcartcount } = useCartBadge()
  const pages = clientTabs(session, storage.get('IsLifeHouse') ?? false)
  const tabs = computed(() =>
    pages.map((tab) => ({
      ...tab,
      badge: tab.name === 'Cart' ? CartTip.value : undefined,
      dot: tab.name === 'Mine' && messageTip.value,
    })),
  )
  return { view, tabs, Judcartcount }
}
