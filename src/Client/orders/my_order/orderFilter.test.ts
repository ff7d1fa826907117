/*
 * Checks how the text a list is opened with picks its first tab and payment filter, and what a
 * filter sends in the request.
 */
import { expect, test } from 'vitest'
import { orderTabs } from '@/shared/orders/orderTabs.ts'
import { startedBy, noFilter, orderQuery } from './orderFilter.ts'

// Text that matches no tab falls back to index 0, so "全部" has to stay the first of orderTabs.
test.each([
  ['', '全部', '全部'],
  ['待收货', '待收货', '全部'],
  ['待付款', '全部', '待付款'],
  ['unknown', '全部', '全部'],
])('opened with "%s" the list starts on %s, payment %s', (attName, tab, payment) => {
  const start = startedBy(attName)
  expect([orderTabs[start.tab]?.text, start.filter.Payment]).toEqual([tab, payment])
})

test('no payment condition is the empty text', () => {
  const session = { dbkey: 'db', customerId: 'C1', IsDeliver: false }
  expect(orderQuery(session, noFilter, 0, 1)).toMatchObject({ Payment: '', ChangeOrderState: '0' })
  expect(orderQuery(session, { ...noFilter, Payment: '已付款' }, 0, 1)).toMatchObject({ Payment: '已付款' })
})
