/*
 * Checks the guide's helpers for time text, slides and specification lines.
 */
import { expect, it } from 'vitest'
import type { GuideProduct } from '@/platform/AiShoppingGuide.ts'
import { endTimeOf, slidesOf, specLine } from './guide.ts'

it('the time has no leading zeros', () => {
  // Months count from 0 in `Date`, so 2 is March and prints as 3.
  expect(endTimeOf(new Date(2024, 2, 5, 9, 7, 2))).toBe('2024-3-5 9:7:2')
})

it.each([
  [7, [3, 3, 1]],
  [3, [3]],
  [0, []],
])('%i goods fill their slides in order', (count, sizes) => {
  const goods = Array.from({ length: count }, (_, index) => ({ IdStr: `${index}` }) as GuideProduct)
  const slides = slidesOf(goods)
  expect(slides.map(({ length }) => length)).toEqual(sizes)
  // Joining the slides again must give the same goods, none lost or moved.
  expect(slides.flat()).toEqual(goods)
})

it('goods tell their specifications as the manufacturer wants it', () => {
  const product = { SpecCount: 3, SpeValue: '白色' } as GuideProduct
  expect([specLine(product, 1), specLine(product, 2)]).toEqual(['3种规格', '白色'])
  // A count of 0 and a missing specification both give an empty line.
  expect([specLine({ SpecCount: 0 } as GuideProduct, 1), specLine({} as GuideProduct, 2)]).toEqual(['', ''])
})
