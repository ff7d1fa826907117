/*
 * Checks that the longer side shrinks to 500, the other in proportion, and that small photos keep
 * their size.
 */
import { expect, test } from 'vitest'
import { fitReceiptPhoto } from './useReceiptPhotos.ts'

test.each([
  [4000, 3000, 500, 375],
  [3000, 4000, 375, 500],
  [1920, 1080, 500, 281],
  [400, 300, 400, 300],
])('a receipt photo of %i × %i is sent as %i × %i', (width, height, ...size) => {
  expect(Object.values(fitReceiptPhoto({ width, height }))).toEqual(size)
})
