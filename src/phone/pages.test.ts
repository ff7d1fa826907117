import { expect, test } from 'vitest'
import { LaunchReader } from './launch.ts'
import type { LaunchName } from './pages.ts'
import type { View } from './view.ts'

// The type check reads these lines too: it fails when one that is marked is no error any more.
test('what a page is opened with is checked by its name', () => {
  const open: View['open'] = async () => {}
  void open('order_info', { orderid: '7' })
  void open('Client/order_info', { orderid: '7' })
  void open('my_order')
  // @ts-expect-error There is no such page.
  void open('orderinfo', { orderid: '7' })
  // @ts-expect-error Nor is there one on a side.
  void open('Client/orderinfo', { orderid: '7' })
  // @ts-expect-error The page reads `orderid`.
  void open('order_info', { orderId: '7' })
  // @ts-expect-error The order is missing.
  void open('order_info', {})
  // @ts-expect-error The same.
  void open('order_info')

  const launch = new LaunchReader<LaunchName<'order_info'>>('?orderid=7')
  expect(launch.text('orderid')).toBe('7')
  // @ts-expect-error The page is handed `orderid`.
  expect(launch.text('orderId')).toBe('')
})
