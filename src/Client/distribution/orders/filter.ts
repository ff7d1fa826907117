/*
 * Holds the empty filter of the distribution orders and the labels of its choices, in the order in
 * which they are listed.
 */
import type {
  DistributionOrderFilter,
  DistributionRewardSource,
  DistributionSettleState,
} from '@/platform/Distribution.ts'

/**
 * The states use 0 for all, matching '全部' in the lists below.
 */
export const noOrderFilter: DistributionOrderFilter = {
  RewardSource: '',
  PayState: 0,
  SettleState: 0,
  BeginTime: '',
  EndTime: '',
}

export const settleStates: Record<DistributionSettleState, string> = {
  0: '全部',
  1: '已结算',
  2: '待结算',
  3: '结算中',
}

export const rewardSources = [
  { value: 5, text: '分销奖励' },
  { value: 6, text: '团队贡献' },
] as const

export const payFilters = [
  { value: 0, text: '全部' },
  { value: 3, text: '已付款' },
  { value: 2, text: '部分付款' },
  { value: 1, text: '待付款' },
] as const

/**
 * Converted to a number first, so '5' finds '分销奖励' too; unknown sources give an empty text.
 */
export const sourceText = (source: DistributionRewardSource): string =>
  rewardSources.find(({ value }) => value === Number(source))?.text ?? ''
