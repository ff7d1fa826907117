/*
 * Checks that a seventh city pushes out the oldest one and that a known name changes nothing.
 */
import { expect, it } from 'vitest'
import type { CityArea } from '@/platform/staff.ts'
import { withCity } from './history.ts'

const city = (number: number): CityArea => ({ IdStr: String(number), Name: `城市${number}` })

it('keeps the last six cities, and each name once', () => {
  const seven = [1, 2, 3, 4, 5, 6, 7].reduce<CityArea[]>((all, one) => withCity(all, city(one)), [])
  expect(seven.map(({ IdStr }) => IdStr).join('')).toBe('234567')
  // Names alone are compared: id 99 is new, but 城市3 is already kept.
  expect(withCity(seven, { IdStr: '99', Name: '城市3' })).toEqual(seven)
})
