/*
 * Checks `cardSize`: 3000 × 2000 halves to 1500 × 1000, while one side of 1500 or less prevents
 * scaling.
 */
import { expect, test } from 'vitest'
import { cardSize } from './idCard.ts'

test.each([
  [4000, 1000, 4000, 1000],
  [3000, 2000, 1500, 1000],
  [2000, 3000, 1000, 1500],
  [1500, 9000, 1500, 9000],
])('%i × %i is sent as %i × %i', (width, height, newWidth, newHeight) => {
  expect(cardSize({ width, height })).toEqual({ width: newWidth, height: newHeight })
})
