/*
 * Checks the sums of a note with fractional volumes: 3 × 0.1 + 1 × 0.2 is 0.5.
 */
import { expect, it } from 'vitest'
import { noteSums } from './noteSums.ts'

it('volumes are summed exactly', () => {
  expect(
    noteSums([
      { OutputCount: 3, ProductVolume: 0.1 },
      { OutputCount: 1, ProductVolume: 0.2 },
    ]),
  ).toEqual({ count: 4, volume: 0.5 })
})
