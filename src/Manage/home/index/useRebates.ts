/*
 * Keeps the account and its totals for the home. `start` settles which account there is and loads
 * totals only if they are shown; `refresh` renews the totals alone, and `open` picks the page by
 * the account's type.
 */
import { computed, proxyRefs, shallowRef } from 'vue'
import {
  GetAccountType,
  GetOrderRebateData,
  type RebateAccount,
  type RebateTotals,
} from '@/platform/Rebate.ts'
import { useLastKnown } from '@/kit/session/useLastKnown.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** The commissions of the logged-in account, in the edition that pays them. */
export function useRebates() {
  const { view, session } = usePage()
  const account = useLastKnown<RebateAccount>('RebateAccount', {})
  const isShown = computed(() => account.value.IsShowRebateAmout === true)
  const totals = shallowRef<RebateTotals>()

  async function loadTotals() {
    const { Result, BizData } = await GetOrderRebateData({})
    if (Result && BizData) totals.value = BizData
  }

  async function start(): Promise<void> {
    // Only an explicit false clears the account, which also hides the totals; a missing setting
    // still asks the platform.
    if (session.IsPerformanceRebate === false) return void (account.value = {})
    const { Result, BizData } = await GetAccountType({})
    // On failure the last known account stays, and with it what is shown.
    if (!Result || !BizData) return
    account.value = BizData
    if (isShown.value) await loadTotals()
  }

  async function refresh(): Promise<void> {
    if (session.IsPerformanceRebate) await loadTotals()
  }

  function open() {
    const { AffiDataId, Type } = account.value
    // Types 0 and 1 open without an id, type 2 needs one, and an emptied account opens nothing.
    if (Type === 0 || Type === 1) void view.open('earningReport', { AffiDataId, Type }, { beside: true })
    else if (Type === 2 && AffiDataId) void view.open('statisticalDetails', { AffiDataId }, { beside: true })
  }

  return proxyRefs({ isShown, totals, start, refresh, open })
}
