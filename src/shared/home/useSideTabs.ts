/*
 * Lays the cart's badge and the message dot over copies of the side's tabs. The tabs are taken
 * once at setup, so only the marks are worked out anew.
 */
import { computed } from 'vue'
import { useCartBadge } from '@/shared/cart/useCartBadge.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { tabsOn } from './openTab.ts'

/** The tabs of the page's side with their marks. */
export function useSideTabs() {
  const { view, side } = usePage()
  const { CartTip, messageTip, countMarks } = useCartBadge()
  const pages = tabsOn(side)
  const tabs = computed(() =>
    pages.map((tab) => ({
      ...tab,
      badge: tab.name === 'Cart' ? CartTip.value : undefined,
      dot: tab.name === 'Mine' && messageTip.value,
    })),
  )
  return { view, tabs, countMarks }
}
