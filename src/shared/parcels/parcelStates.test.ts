/*
 * Checks which operation an order's packages can be marked with by hand, given their state,
 * quantity, flags and order state, and how chosen states become a request's filter text.
 */
import { expect, it } from 'vitest'
import type { Parcel } from '@/platform/DeliverOrder.ts'
import { markableAs, stateFilter } from './parcelStates.ts'

/**
 * Unchanged, this order yields 3, so each row below names just the fields that alter the outcome.
 */
const parcel = (more: Partial<Parcel>): Parcel => ({
  OrderIdStr: '1',
  OrderNo: '1',
  DeliverLogisticState: 1,
  PackageQty: 2,
  IsShowStockIn: true,
  IsShowSignIn: true,
  OrderState: 4,
  ...more,
})

it.each<[Partial<Parcel>, number | undefined]>([
  [{}, 3],
  [{ DeliverLogisticState: 2 }, 3],
  [{ PackageQty: 0 }, undefined],
  [{ IsShowStockIn: false }, undefined],
  [{ DeliverLogisticState: 4 }, 5],
  [{ DeliverLogisticState: 6 }, 7],
  [{ DeliverLogisticState: 6, IsShowSignIn: false }, undefined],
  [{ DeliverLogisticState: 3, OrderState: 7 }, undefined],
  [{ DeliverLogisticState: 7 }, undefined],
])('%o can be marked as %s', (more, operation) => {
  expect(markableAs(parcel(more))).toBe(operation)
})

// The cast lets plain number arrays stand in for state codes.
it('all states filter nothing, as none do', () => {
  expect([[], [2, 4], [1, 2, 3, 4, 5, 6, 7]].map((states) => stateFilter(states as never))).toEqual([
    '',
    '2,4,',
    '',
  ])
})
