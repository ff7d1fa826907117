/*
 * Starts a fresh sample platform and checks that its orders, payments, deliveries and card
 * purchases come after what they depend on and not after the present. Offending records are
 * gathered into one list, so a failure shows their ids.
 */
import { expect, test } from 'vitest'
import { SamplePlatform } from './index.ts'

test('nothing in the sample data happens before it can, or tomorrow', () => {
  const { state } = new SamplePlatform()
  // Equal times pass; the first is compared with 0.
  const inOrder = (times: number[]) => times.every((at, index) => at >= (times[index - 1] ?? 0))
  // Without a card the customer came at Infinity, so their records in these checks count as wrong.
  const came = (customer: string) => state.cards.get(customer)?.created ?? Infinity
  // Taken after the platform is built, so records stamped during its start still lie in the past.
  const now = Date.now()
  const wrong = [
    ...state.orders.filter(({ customer, createdAt, log }) => {
      return !inOrder([came(customer), createdAt, ...log.map(({ at }) => at), now])
    }),
    ...state.payments.filter(({ customer, order, at }) => {
      // A payment whose order isn't found is measured against the customer's arrival alone.
      const placed = state.orders.find(({ id }) => id === order)?.createdAt ?? 0
      return !inOrder([Math.max(placed, came(customer)), at, now])
    }),
    ...state.deliveries.filter(({ order, packedAt, sentAt }) => {
      // A delivery without its order always fails, and one not yet sent repeats its packing time.
      const { createdAt = Infinity } = state.orders.find(({ id }) => id === order) ?? {}
      return !inOrder([createdAt, packedAt, sentAt || packedAt, now])
    }),
    ...state.cardPurchases.filter(({ customer, at }) => !inOrder([came(customer), at, now])),
  ]
  expect(wrong.map(({ id }) => id)).toEqual([])
})
