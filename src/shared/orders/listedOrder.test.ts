/*
 * Checks which actions and badges an order gets. Each row of the table lays its changes over one
 * plain order and edition, then compares the actions joined by spaces, so their sequence counts
 * too.
 */
import { expect, test } from 'vitest'
import type { OrderSummary } from '@/platform/order.ts'
import { orderActions, orderBadges, type OrderEdition } from './listedOrder.ts'

const order = (more: Partial<OrderSummary>): OrderSummary =>
  ({ OrderState: 1, OrderStateStr: '待订单审核', PaidMoney: 0, WType: 0, ...more }) as OrderSummary
/**
 * Nothing in this edition holds an action back, so a row names just the flag that it is about.
 */
const edition: OrderEdition = { IsDeliver: false, TarnelDeliver: false, DisUserState: true }
/**
 * 确认收货 goes by the state's text and 查看物流 by its code, so both are set.
 */
const arriving = order({ OrderState: 5, OrderStateStr: '待收货', PaidMoney: 12 })

// `PaidMoney` is what is left to pay: '0' offers no payment, '0.01' does.
test.each<[string, OrderSummary, Partial<OrderEdition>, string]>([
  ['nothing left to pay', order({ PaidMoney: '0' }), {}, '再次订购'],
  ['part paid', order({ PaidMoney: '0.01' }), {}, '再次订购 立即付款'],
  ['void', order({ PaidMoney: 5, OrderState: 7, OrderStateStr: '已作废' }), {}, ''],
  ['on its way', arriving, {}, '再次订购 确认收货 查看物流 立即付款'],
  ['of several shops', arriving, { IsDeliver: true }, '再次订购 立即付款'],
  ['paid elsewhere', arriving, { TarnelDeliver: true }, '再次订购 确认收货 查看物流'],
  ['a disabled distributor', order({}), { DisUserState: false }, ''],
  ['linked packages', order({ WType: 3 }), {}, ''],
  ['a whole house', order({ IsWholeHouseOrder: true }), {}, ''],
  ['a shopping list', order({ IsMultiActivity: true }), {}, ''],
])('what can be done with an order: %s', (_, order, more, actions) => {
  expect(orderActions(order, { ...edition, ...more }).join(' ')).toBe(actions)
})

test('badges stand in their order', () => {
  const all = { IsSpecial: true, WType: 3, DistributionCommissionGrantId: 4, IsChangeOrder: 1 }
  expect(orderBadges(all)).toEqual(['特批价', '组合套餐', '分销', '转单'])
  const none = { IsSpecial: false, WType: 2, DistributionCommissionGrantId: 0, IsChangeOrder: 0 }
  expect(orderBadges(none)).toEqual([])
})
