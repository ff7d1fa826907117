/*
 * Checks the sample platform's deliveries against its orders: which orders still wait for goods,
 * and whether the recorded times run forward.
 */
import { expect, test } from 'vitest'
import { SamplePlatform } from '../index.ts'
import { hasLeft, pendingLines } from './delivery.ts'

test('what was packed, shipped or received has left the warehouse, one after the other', () => {
  const { state } = new SamplePlatform()
  // Manufacturers with IsDeliver can record deliveries with no goods in them, which would leave
  // shipped lines pending.
  const withPackages = state.manufacturers.filter(({ flags }) => flags.IsDeliver).map(({ Id }) => Id)
  const orders = state.orders.filter(({ manufacturer }) => !withPackages.includes(manufacturer))
  const waiting = orders.filter((order) => pendingLines(state, order).length)
  expect(new Set(waiting.map((order) => order.state))).toEqual(new Set([1, 2, 3]))
  // An order of which only a part has left still waits for the rest.
  expect(waiting.filter((order) => hasLeft(state, order)).map(({ id }) => id)).toEqual(['9006002'])
  for (const { order: id, packedAt, sentAt } of state.deliveries) {
    const { createdAt } = state.orders.find((order) => order.id === id)!
    // sentAt is 0 before shipping and would sort ahead of createdAt, so it is left out then.
    const times = [createdAt, packedAt, ...(sentAt ? [sentAt] : []), Date.now()]
    expect(times).toEqual(times.toSorted((one, other) => one - other))
  }
})
