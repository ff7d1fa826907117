/*
 * Checks the staff's changes to an order in two delicate cases: goods already sent out, and prices
 * that don't come out even. Both send only the fields the change needs, hence the casts.
 */
import { expect, test } from 'vitest'
import type { StaffOrderUpdate } from '../../src/platform/staffOrder.ts'
import { SamplePlatform } from '../index.ts'
import { partPaidOrder, partSentOrder } from '../samples.ts'
import { changeOrder } from './staffChange.ts'

test('an order keeps the goods that have left the warehouse', () => {
  const platform = new SamplePlatform()
  const order = platform.order(partSentOrder)
  const { id: IdStr, unit: UnitId } = order.lines[0]!
  const change = (OrderCount: number) => {
    const productList = [{ IdStr, UnitId, OrderCount, ProductId: '', Remark: '', CustomSpecs: '' }]
    changeOrder(platform.state, order, { isAppover: true, productList } as unknown as StaffOrderUpdate)
  }
  // One set has left, so 0.5 is refused and the count stays at 2, while exactly 1 is allowed.
  expect(() => change(0.5)).toThrow('已出库1套，商品数量不能更少')
  expect(order.lines[0]!.count).toBe(2)
  change(1)
  expect(order.lines[0]!.count).toBe(1)
})

test('an order of parts of a piece can be paid to the cent', () => {
  const platform = new SamplePlatform()
  const order = platform.order(partPaidOrder)
  const { id: IdStr, unit: UnitId } = order.lines[0]!
  // 143.5 times 0.75 is 107.625, half a cent too fine to be paid. The total must already be
  // rounded.
  order.lines[0]!.price = 143.5
  const productList = [{ IdStr, UnitId, OrderCount: 0.75, ProductId: '', Remark: '', CustomSpecs: '' }]
  changeOrder(platform.state, order, { productList } as unknown as StaffOrderUpdate)
  expect(order.sums.total).toBe(Number(order.sums.total.toFixed(2)))
})
