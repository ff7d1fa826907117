/*
 * Checks that versions compare by numeric parts, and that an equal one isn't newer.
 */
import { expect, it } from 'vitest'
import { isNewer } from './appUpdate.ts'

it('offers only newer versions', () => {
  expect(isNewer('1.10.0', '1.9.3')).toBe(true)
  expect(isNewer('1.9.3', '1.9.3')).toBe(false)
  expect(isNewer('1.9.0', '1.9.3')).toBe(false)
})
