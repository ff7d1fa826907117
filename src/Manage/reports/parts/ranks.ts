/*
 * Turns the platform's rankings of orders and of check-ins into lines of one shape. orderRanks
 * takes the session and the request to use, and gives back a loader for a paged list: it builds
 * the query from the report's filter, asks for one page and maps the rows with orderLine.
 */
import type { BareReply } from '@/platform/call.ts'
import type { OrderRank, RankQuery, StaffOrderRank } from '@/platform/salesFigures.ts'
import type { ClockInRank } from '@/platform/visitReports.ts'
import { numMulti, numRound } from '@/kit/format/decimal.ts'
import { formatMoney } from '@/kit/format/money.ts'
import type { PageReply } from '@/kit/list/pager.ts'
import type { Session } from '@/kit/session/session.ts'
import { rankQuery, type ReportFilter } from './reportFilter.ts'
import { salesQuery } from './salesQuery.ts'

/** One line of a ranking. */
export interface RankLine {
  name: string
  /** The ranked figure, at the right end of the line. */
  figure: string
  note?: string
  /** Share of the whole, from 0 to 100. */
  percent?: number
}

/**
 * The key Staff tells the two kinds of rank apart; a staff rank's price is shown as it comes,
 * without formatMoney. PricePercent is a fraction, so 0.25 becomes 25.
 */
export const orderLine = (rank: OrderRank | StaffOrderRank): RankLine => ({
  ...('Staff' in rank
    ? { name: rank.Staff, figure: `¥${rank.OrderPrice ?? ''}` }
    : { name: rank.Name, figure: formatMoney(rank.OrderPrice, '¥') }),
  note: `${rank.OrderCount ?? 0}/订单数`,
  percent: numRound(numMulti(rank.PricePercent, 100)),
})

export const clockInLine = ({ name, count }: ClockInRank): RankLine => ({
  name,
  figure: `打卡总次数：${count ?? 0}`,
})

type OrderRanking = (query: RankQuery) => Promise<BareReply<{ List?: (OrderRank | StaffOrderRank)[] }>>

/** Loads a ranking of orders page by page. */
export const orderRanks =
  (session: Session, ask: OrderRanking) =>
  async (filter: ReportFilter, pageIndex: number): Promise<PageReply<RankLine>> => {
    // The filter's period and the page replace the defaults of salesQuery, which are this month
    // and a preview of three lines.
    const reply = await ask(salesQuery(session, { ...rankQuery(filter), pageIndex, pageSize: 20 }))
    // A successful reply without a list counts as no rows; a failed one is passed on unchanged.
    return reply.Result ? { rows: reply.data?.List?.map(orderLine) ?? [] } : reply
  }
