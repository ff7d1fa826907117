import type { OrderListQuery } from '@/platform/order.ts'
import { orderTabs } from '@/shared/orders/orderTabs.ts'
import { wordsOf } from '@/kit/popup/filterWords.ts'
import type { Session } from '@/kit/session/session.ts'

export interface OrderFilter {
  /** The text of a payment state, or "全部". */
  Payment: string
  ChangeOrderState: OrderListQuery['ChangeOrderState']
  search: string
  /** The open mall's list is narrowed by time. */
  StartDate: string
  endDate: string
}

export const noFilter: OrderFilter = {
  Payment: '全部',
  ChangeOrderState: '0',
  search: '',
  StartDate: '',
  endDate: '',
}

/** The tab and filter to start with. "待付款" has no tab, but is a filter: unpaid orders are in several tabs. */
export function startedBy(attName: string): { tab: number; filter: OrderFilter } {
  const tab = Math.max(
    0,
    orderTabs.findIndex(({ text }) => text === attName),
  )
  return { tab, filter: attName === '待付款' ? { ...noFilter, Payment: attName } : noFilter }
}

/** What narrows the list, in words. */
export function filterWords(filter: OrderFilter): string[] {
  const { Payment, ChangeOrderState, search, StartDate, endDate } = filter
  return wordsOf<OrderFilter>({
    search: search && `“${search}”`,
    Payment: Payment !== '全部' && Payment,
    StartDate: (StartDate || endDate) && `${StartDate}至${endDate}`,
    endDate: '',
    ChangeOrderState: { '0': '', '1': '转单订单', '2': '非转单订单' }[ChangeOrderState],
  })
}

export function orderQuery(
  session: Pick<Session, 'dbkey' | 'customerId' | 'IsDeliver'>,
  filter: OrderFilter,
  state: OrderListQuery['state'],
  pageIndex: number,
): OrderListQuery {
  return {
    dbkey: session.dbkey,
    customerId: session.customerId,
    Payment: filter.Payment === '全部' ? '' : filter.Payment,
    StartDate: filter.StartDate,
    endDate: filter.endDate,
    state,
    ChangeOrderState: filter.ChangeOrderState,
    pagesize: 20,
    pageIndex,
    search: filter.search,
    isDisplace: false,
    IsDeliver: session.IsDeliver,
  }
}
