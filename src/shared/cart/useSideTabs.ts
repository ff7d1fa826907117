/*
 * Builds the tab bar for one side of the app and fills its marks on request. The list of tabs is
 * settled once at setup; later only the badges and the dot follow their counters. `countMarks`
 * asks for the counter that suits the side, and for a supplier it asks nothing.
 */
import { computed, shallowRef } from 'vue'
import { GetNotReadAssignmentCustomerCount } from '@/platform/customer.ts'
import { useCartBadge } from '@/shared/cart/useCartBadge.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { tabsOn } from '@/kit/home/openTab.ts'

/** The tabs of the page's side with their marks. */
export function useSideTabs() {
  const { view, side } = usePage()
  const { CartTip, messageTip, countMarks: countCart } = useCartBadge()
  /** Customers who were assigned, and whom nobody has looked at yet. */
  const assigned = shallowRef(0)

  async function countAssigned(): Promise<void> {
    const { Result, BizData = 0 } = await GetNotReadAssignmentCustomerCount({})
    // A failed reply leaves the last number standing; a successful one without data sets it to 0.
    if (Result) assigned.value = BizData
  }

  const pages = tabsOn(side, view.inApp)
  const tabs = computed(() =>
    pages.map((tab) => ({
      ...tab,
      badge: tab.name === 'Cart' ? CartTip.value : tab.name === 'Menucustomer' ? assigned.value : undefined,
      dot: tab.name === 'Mine' && messageTip.value,
    })),
  )
  async function countMarks(): Promise<void> {
    if (side === 'Manage') await countAssigned()
    else if (side !== 'Supplier') await countCart()
  }
  return { view, tabs, countMarks }
}
