import { expect, test } from 'vitest'
import { canFold, chipsOf, shownChips } from './chips.ts'

test.each([
  [0, [], false],
  [1, ['1'], false],
  [2, ['全部', '1', '2'], false],
  [8, ['全部', '1', '2', '3', '4', '5', '6', '7', '8'], false],
  [9, ['全部', '1', '2', '3', '4', '5', '6', '7'], true],
])('a category with %i children', (count, shown, folds) => {
  const menus = Array.from({ length: count }, (_, index) => ({
    id: `c${index}`,
    name: String(index + 1),
    menus: '' as const,
  }))
  const chips = chipsOf({ id: 'c', name: '窗帘', menus })
  expect([shownChips(chips, false).map(({ name }) => name), canFold(chips)]).toEqual([shown, folds])
  expect(shownChips(chips, true)).toHaveLength(chips.length)
})
