import type { CustomerOrderQuery, CustomerOrderRow } from '@/platform/visits.ts'
import { orderTabs } from '@/shared/orders/orderTabs.ts'

/** The filter of a customer's orders. */
export type OrderFilter = Omit<CustomerOrderQuery, 'CustomerId' | 'PageIndex' | 'PageSize'>

export const allOrders: OrderFilter = {
  StartDate: '',
  EndDate: '',
  OrderNo: '',
  Payment: 0,
  OrderType: 0,
  OrderState: 0,
}

/** What the filter panel starts with. Its answers are sent as they are, texts included. */
export const firstAnswers = {
  StartDate: '',
  EndDate: '',
  OrderNo: '',
  Payment: '全部',
  OrderType: '全部',
  OrderState: '0',
}
export type OrderAnswers = typeof firstAnswers

export const orderTypes = ['全部', '普通', '预售', '特批', '转单', '定制'].map((text) => ({
  value: text,
  text,
}))
export const orderStates = orderTabs.map(({ state, text }) => ({ value: String(state), text }))

/** The order states that have a button above the list. */
export const quickStates = orderStates.filter(({ value }) => ['0', '1', '3', '6'].includes(value))

/** The state whose button is marked. One chosen in the panel may have no button: then the former mark stays. */
export const markedState = (state: string, former: string): string =>
  quickStates.some((one) => one.value === state) ? state : former

/** Whether the orders are filtered by more than the state whose button is marked. */
export function isNarrowed({ OrderState, ...rest }: OrderFilter, marked: string): boolean {
  const open: readonly (string | number)[] = ['', 0, '全部']
  return String(OrderState) !== marked || Object.values(rest).some((answer) => !open.includes(answer))
}

export function orderTags(order: CustomerOrderRow): string[] {
  const tags: [text: string, isOn: unknown][] = [
    ['特批价', order.IsSpecial],
    ['定制', order.IsCustomSpec],
    ['分销', Number(order.DistributionCommissionGrantId)],
    ['转单', order.IsChangeOrder],
    ['已转单', Number(order.ChangeOrderQty) > 0],
    ['组合套餐', Number(order.WType) === 3],
  ]
  return tags.filter(([, isOn]) => isOn).map(([text]) => text)
}
