/*
 * Checks how a category's tree becomes groups of tiles, and which of two pictures a category gets.
 * The first test flattens the groups into one text: a head and a colon stand before its tiles, and
 * a bar parts the groups.
 */
import { expect, test } from 'vitest'
import type { CategoryNode } from '@/platform/goodsLists.ts'
import { pictureOf, tileGroups } from './categoryTiles.ts'

/**
 * With `isChild` left at 'False', children become tiles of one group without a head; only 'True'
 * turns the second level into heads.
 */
const node = (name: string, menus: CategoryNode[] | '' = '', isChild = 'False'): CategoryNode => ({
  id: name,
  name,
  menus,
  isChild,
})

test.each([
  ['nothing below it', node('灯具'), '灯具'],
  ['two levels', node('灯具', [node('吊灯'), node('台灯')]), '吊灯 台灯'],
  [
    'three levels, one branch shorter',
    node('灯具', [node('吊灯', [node('餐厅'), node('客厅')]), node('台灯')], 'True'),
    '吊灯: 餐厅 客厅 | 台灯',
  ],
])('A category with %s', (_, first, shown) => {
  const groups = tileGroups(first).map(
    ({ head, tiles }) => (head ? `${head.name}: ` : '') + tiles.map(({ name }) => name).join(' '),
  )
  expect(groups.join(' | ')).toBe(shown)
})

test.each([
  ['original.png', 'own.png'],
  ['Null', 'goods.png'],
  ['', 'goods.png'],
  [undefined, 'goods.png'],
])('The picture of a category whose original is %j', (originalCategoryImg, shown) => {
  const pictures = { originalCategoryImg, originalCategoryImgUrl: 'own.png', categoryImgUrl: 'goods.png' }
  expect(pictureOf({ ...node('灯具'), ...pictures })).toBe(shown)
})
