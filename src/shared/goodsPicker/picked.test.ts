/*
 * Checks the order in which ticked goods are shared and where their joined title is cut.
 */
import { expect, test } from 'vitest'
import { inListOrder, sharedTitle } from './picked.ts'

const goods = (...ids: string[]) => ids.map((IdStr) => ({ IdStr }))

test('goods are shared in the order of their list, after those of an earlier search', () => {
  expect(inListOrder(goods('3', '9', '1'), goods('1', '2', '3'))).toEqual(goods('9', '1', '3'))
})

// 101 becomes 103: the first 100 characters and three dots.
test.each([
  [100, 100],
  [101, 103],
])('a title of %i characters has %i', (length, shown) => {
  expect(sharedTitle([{ Name: '帘'.repeat(length) }])).toHaveLength(shown)
})
