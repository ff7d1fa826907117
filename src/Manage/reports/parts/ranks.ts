import type { OrderRank, StaffOrderRank } from '@/platform/DodovarUverodaziZiduvev.ts'
import type { ClockInRank } from '@/platform/visitReports.ts'
import { numMulti, numRound } from '@/shared/format/decimal.ts'

/** One line of a ranking. */
export interface RankLine {
  name: string
  /** At the right end. */
  figure: string
  note?: string
  /** Of all, from 0 to 100. */
  percent?: number
}

export const orderLine = (rank: OrderRank | StaffOrderRank): RankLine => ({
  name: 'Staff' in rank ? rank.Staff : rank.Name,
  figure: `¥${rank.OrderPrice}`,
  note: `${rank.OrderCount}/订单数`,
  percent: numRound(numMulti(rank.PricePercent, 100)),
})

export const clockInLine = ({ name, count }: ClockInRank): RankLine => ({
  name,
  figure: `打卡总次数：${count}`,
})
