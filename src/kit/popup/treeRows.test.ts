/*
 * Checks the flat rows made from a nested tree: their order, depth limit and ancestors, and that
 * null nodes are left out.
 */
import { expect, it } from 'vitest'
import { treeRows, type TreeNode } from './treeRows.ts'

it('five levels of a tree are shown, and the lowest open nothing', () => {
  // Builds six levels, one more than is shown. At node 5 `above` holds four ids, and 4 + 1 < 5
  // fails, so node 6 is dropped.
  const chain = (depth: number): TreeNode => ({
    id: `${depth}`,
    name: `部门${depth}`,
    menus: depth < 6 ? [chain(depth + 1)] : [],
  })
  const rows = treeRows([chain(1)], '全公司')
  expect(rows.map(({ id }) => id)).toEqual(['', '1', '2', '3', '4', '5'])
  expect(rows.map(({ opens }) => opens)).toEqual([false, true, true, true, true, false])
  expect(rows.at(-1)?.above).toEqual(['1', '2', '3', '4'])
})

it('what the platform sends as null is no node', () => {
  const none = null as unknown as TreeNode
  const rows = treeRows([none, { id: '1', name: '灯饰', menus: [none] }], '全部类别')
  expect(rows.map(({ id, opens }) => [id, opens])).toEqual([
    ['', false],
    ['1', false],
  ])
})
