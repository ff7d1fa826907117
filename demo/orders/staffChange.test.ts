import { expect, test } from 'vitest'
import type { StaffOrderUpdate } from '../../src/platform/staffOrder.ts'
import { SamplePlatform } from '../index.ts'
import { partSentOrder } from '../samples.ts'
import { changeOrder } from './staffChange.ts'

test('an order keeps the goods that have left the warehouse', () => {
  const platform = new SamplePlatform()
  const order = platform.order(partSentOrder)
  const { id: IdStr, unit: UnitId } = order.lines[0]!
  const change = (OrderCount: number) => {
    const productList = [{ IdStr, UnitId, OrderCount, ProductId: '', Remark: '', CustomSpecs: '' }]
    changeOrder(platform.state, order, { isAppover: true, productList } as unknown as StaffOrderUpdate)
  }
  expect(() => change(0.5)).toThrow('已出库1套，商品数量不能更少')
  expect(order.lines[0]!.count).toBe(2)
  change(1)
  expect(order.lines[0]!.count).toBe(1)
})
