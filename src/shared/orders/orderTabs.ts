import { OrderPayment, type OrderStateCode } from '@/platform/order.ts'

const states: Record<OrderStateCode, string> = {
  1: '待订单审核',
  2: '待财务审核',
  3: '待出库',
  4: '待发货',
  5: '待收货',
  6: '已完成',
  7: '已作废',
}

/** The lists of orders by their state, as every side has them. */
export const orderTabs: readonly { state: OrderStateCode | 0; text: string }[] = [
  { state: 0, text: '全部' },
  ...Object.entries(states).map(([state, text]) => ({ state: Number(state) as OrderStateCode, text })),
]

/** Choices for filtering orders by payment. */
export const paymentOptions = ['全部', ...Object.values(OrderPayment)].map((text) => ({ value: text, text }))
export const changeOptions = [
  { value: '0', text: '全部' },
  { value: '1', text: '是' },
  { value: '2', text: '否' },
] as const
