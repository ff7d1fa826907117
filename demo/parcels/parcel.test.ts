/*
 * Follows an order shared by two shops through the warehouse, comparing the state of the order
 * with the status that one shop sees for its own part.
 */
import { expect, test } from 'vitest'
import { OrderStage } from '../../src/platform/order.ts'
import { SamplePlatform } from '../index.ts'
import { needOrder } from '../orders/books.ts'
import { supplierOrder } from '../suppliers/supplierOrder.ts'
import { followPackages, packagesOfShop, packOrder } from './parcel.ts'

test('each shop brings its part of an order, which has come as far as all its packages', () => {
  const { state } = new SamplePlatform()
  const order = needOrder(state, '9004001')
  // A line borrowed from another order brings in the second shop.
  order.lines.push(needOrder(state, '9004004').lines[0]!)
  order.state = OrderStage.outbound
  packOrder(state, order)
  const [own, ...others] = packagesOfShop(state, order, '3101')
  const [foreign] = packagesOfShop(state, order, '3102')
  expect(others).toEqual([])

  // Applies the changes to the packages, lets the order follow them, and returns both views.
  // Changes stay in place for later calls.
  function after(...changes: [Partial<typeof own> | undefined, Partial<typeof own>][]) {
    for (const [one, change] of changes) Object.assign(one!, change)
    followPackages(state, order, '程海')
    return [order.state, supplierOrder(state, order, '3101').LogisticsStatestr]
  }
  expect(after()).toEqual([3, '已下单'])
  expect(after([own, { isIn: true }])).toEqual([4, '已入库'])
  expect(after([own, { isOut: true }])).toEqual([5, '已出库'])
  // Back into the warehouse.
  expect(after([own, { isOut: false }])).toEqual([4, '已入库'])
  expect(after([own, { isOut: true, isSigned: true }])).toEqual([5, '已签收'])
  // The order reaches 6 only now that both shops' packages are signed for.
  expect(after([foreign, { isIn: true, isOut: true, isSigned: true }])).toEqual([6, '已签收'])
})
