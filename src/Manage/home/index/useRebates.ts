import { proxyRefs, shallowRef } from 'vue'
import {
  GetAccountType,
  GetOrderRebateData,
  type RebateAccount,
  type RebateTotals,
} from '@/platform/Rebate.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** The commissions of the logged-in account, in the edition that pays them. */
export function useRebates() {
  const { view, session } = usePage()
  const account = shallowRef<RebateAccount>({})
  const isShown = shallowRef(false)
  const totals = shallowRef<RebateTotals>()

  async function loadTotals() {
    const { Result, BizData } = await GetOrderRebateData({})
    if (Result && BizData) totals.value = BizData
  }

  async function start(): Promise<void> {
    if (session.IsPerformanceRebate === 'false') return
    const { Result, BizData } = await GetAccountType({})
    if (!Result || !BizData) return
    account.value = BizData
    isShown.value = BizData.IsShowRebateAmout === true
    if (isShown.value) await loadTotals()
  }

  async function refresh(): Promise<void> {
    if (session.IsPerformanceRebate === 'true') await loadTotals()
  }

  function open() {
    const { AffiDataId, Type } = account.value
    if (Type === 0 || Type === 1) void view.open('earningReport', { AffiDataId, Type }, { beside: true })
    else if (Type === 2) void view.open('statisticalDetails', { AffiDataId }, { beside: true })
  }

  return proxyRefs({ isShown, totals, start, refresh, open })
}
