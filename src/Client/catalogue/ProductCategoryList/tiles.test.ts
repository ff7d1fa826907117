/*
 * Checks `tileBlocks` on category trees of one, two and three levels, writing each block as its
 * heading's id and the ids of its tiles.
 */
import { expect, test } from 'vitest'
import type { CategoryNode } from '@/platform/goods.ts'
import { tileBlocks } from './tiles.ts'

/**
 * A category without children gets '' for `menus`, not an empty list.
 */
const node = (id: string, menus: CategoryNode[] = [], isChild = 'False'): CategoryNode => ({
  id,
  name: id,
  menus: menus.length ? menus : '',
  isChild,
})

// In the last row 'c' has no children, so it becomes its own tile without a heading.
test.each([
  ['of one level', node('a'), [[undefined, 'a']]],
  ['of two levels', node('a', [node('b'), node('c')]), [[undefined, 'b c']]],
  [
    'of three levels, where some have only two',
    node('a', [node('b', [node('d'), node('e')]), node('c')], 'True'),
    [
      ['b', 'd e'],
      [undefined, 'c'],
    ],
  ],
])('a category %s shows its lowest ones', (_, first, expected) => {
  const shown = tileBlocks(first).map(({ heading, tiles }) => [
    heading?.id,
    tiles.map(({ id }) => id).join(' '),
  ])
  expect(shown).toEqual(expected)
})
