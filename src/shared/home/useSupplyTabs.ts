import { computed, shallowRef } from 'vue'
import { GetNotReadAssignmentCustomerCount } from '@/platform/customer.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { supplyTabs } from './supplyTabs.ts'

/** The tabs of the supply side; the customers' tells how many were assigned that nobody has looked at yet. */
export function useSupplyTabs() {
  const { view } = usePage()
  const assigned = shallowRef(0)

  async function countAssigned(): Promise<void> {
    const { Result, BizData = 0 } = await GetNotReadAssignmentCustomerCount({})
    if (Result) assigned.value = BizData
  }

  const tabs = computed(() =>
    supplyTabs.map((tab) => ({ ...tab, badge: tab.name === 'Menucustomer' ? assigned.value : undefined })),
  )
  return { view, tabs, countAssigned }
}
