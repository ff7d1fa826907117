import type { OrderListQuery, OrderStateCode } from '@/platform/order.ts'
import type { Session } from '@/shared/session/session.ts'

export const orderTabs: readonly { state: OrderStateCode | 0; text: string }[] = [
  { state: 0, text: '全部' },
  { state: 1, text: '待订单审核' },
  { state: 2, text: '待财务审核' },
  { state: 3, text: '待出库' },
  { state: 4, text: '待发货' },
  { state: 5, text: '待收货' },
  { state: 6, text: '已完成' },
  { state: 7, text: '已作废' },
]

export interface OrderFilter {
  /** The text of a payment state, or "全部". */
  Payment: string
  ChangeOrderState: OrderListQuery['ChangeOrderState']
  search: string
}

export const noFilter: OrderFilter = { Payment: '全部', ChangeOrderState: '0', search: '' }

export const paymentOptions = ['全部', '待付款', '部分付款', '已付款'].map((text) => ({ value: text, text }))
export const changeOptions = [
  { value: '0', text: '全部' },
  { value: '1', text: '是' },
  { value: '2', text: '否' },
] as const

/** Where the list starts. "待付款" is no state of an order: unpaid ones stand in several tabs. */
export function JudgeAttName(attName: string): { tab: number; filter: OrderFilter } {
  const tab = Math.max(
    0,
    orderTabs.findIndex(({ text }) => text === attName),
  )
  return { tab, filter: attName === '待付款' ? { ...noFilter, Payment: attName } : noFilter }
}

/** What narrows the list, in words. */
export function filterWords({ Payment, ChangeOrderState, search }: OrderFilter): string[] {
  return [
    search && `“${search}”`,
    Payment !== '全部' && Payment,
    ChangeOrderState === '1' && '转单订单',
    ChangeOrderState === '2' && '非转单订单',
  ].filter((word) => !!word) as string[]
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
    StartDate: '',
    endDate: '',
    state,
    ChangeOrderState: filter.ChangeOrderState,
    pagesize: 20,
    pageIndex,
    search: filter.search,
    isDisplace: false,
    IsDeliver: session.IsDeliver,
  }
}
