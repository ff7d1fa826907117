import type { OrderStateCode } from '@/platform/order.ts'

/** The lists of orders by their state, as every side has them. */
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

/** What lists of orders are narrowed by. */
export const paymentOptions = ['全部', '待付款', '部分付款', '已付款'].map((text) => ({ value: text, text }))
export const changeOptions = [
  { value: '0', text: '全部' },
  { value: '1', text: '是' },
  { value: '2', text: '否' },
] as const
