import type { RebateParty, RebateQuery, RebateTotals, Summed } from '@/platform/Rebate.ts'

/** The filter of the commissions: period and type. */
export type RebateFilter = Pick<RebateQuery, 'BeginTime' | 'EndTime' | 'RebateType'>

export const noRebateFilter: RebateFilter = { BeginTime: '', EndTime: '', RebateType: 0 }

export const rebateTypes: { value: RebateFilter['RebateType']; text: string }[] = [
  { value: 0, text: '全部' },
  { value: 1, text: '按比例佣金结算' },
  { value: 2, text: '按商品固定佣金结算' },
]

export const rebateParties: { value: RebateParty; text: string }[] = [
  { value: 0, text: '客户' },
  { value: 1, text: '业务员' },
  { value: 2, text: '配送员' },
]

/** The totals of a list of commissions; undefined where the reply has none. */
export function totalsOf(page: Summed<unknown> | undefined): RebateTotals | undefined {
  const totals = page?.RebateTotals ?? page
  return totals?.AllOrderAmount === undefined ? undefined : (totals as RebateTotals)
}
