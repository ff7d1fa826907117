import type { DistributionOrderFilter, DistributionSettleState } from '@/platform/Distribution.ts'
import { formatDate } from '@/kit/format/date.ts'

/** The figures of the distribution centre, by the names that their orders are opened with. */
export type IncomeGroup =
  'ToDayAmountDetail' | 'AccumulativeAmount' | 'WaitSettlementAmount' | 'WaitSureAmount'

interface Group {
  title: string
  SettleState: DistributionSettleState
  /** Only today's orders: there is no time to choose. */
  isOfToday?: true
}

const groups: Record<IncomeGroup, Group> = {
  ToDayAmountDetail: { title: '今日收入', SettleState: 0, isOfToday: true },
  AccumulativeAmount: { title: '累计收入', SettleState: 1 },
  WaitSettlementAmount: { title: '待结算收入', SettleState: 2 },
  WaitSureAmount: { title: '待确认收入', SettleState: 3 },
}

/** An address without a group, as a browser's way back has it, shows what was earned so far. */
export const groupNamed = (name: string): Group => groups[name as IncomeGroup] ?? groups.AccumulativeAmount

export const sinceToday = (): Pick<DistributionOrderFilter, 'BeginTime'> => ({
  BeginTime: `${formatDate(new Date())} 00:00`,
})
