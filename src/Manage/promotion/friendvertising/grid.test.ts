/*
 * Checks where the code stands among the goods, and that eight goods leave no square for "add".
 */
import { expect, test } from 'vitest'
import { gridCells } from './grid.ts'

test.each([
  [1, [0, 'code', 'add']],
  [3, [0, 1, 2, 'code', 'add']],
  [4, [0, 1, 2, 3, 'code', 'add']],
  [5, [0, 1, 2, 3, 'code', 4, 'add']],
  [8, [0, 1, 2, 3, 'code', 4, 5, 6, 7]],
])('the squares of %i goods', (goods, cells) => expect(gridCells(goods)).toEqual(cells))
