/*
 * Checks that moving an order to state 4 takes its goods out of the first warehouse's `FactQty`
 * and leaves the other figures alone.
 */
import { expect, test } from 'vitest'
import { findProduct } from '../goods/catalogue.ts'
import { SamplePlatform } from '../index.ts'
import { specialPriceOrder } from '../samples.ts'
import { stockByRoom } from './stock.ts'

test('what is sold lies in the warehouse until it leaves', () => {
  const platform = new SamplePlatform()
  const { state } = platform
  const order = platform.order(specialPriceOrder)
  const [line] = order.lines
  const product = findProduct(line!.product)!
  const [before] = stockByRoom(state, product)
  // Not an exact sum, since other sample orders may hold units of the same product.
  expect(before!.FactQty).toBeGreaterThanOrEqual(before!.StockQty + line!.baseCount)

  order.state = 4
  expect(stockByRoom(state, product)[0]).toEqual({ ...before, FactQty: before!.FactQty - line!.baseCount })
})
