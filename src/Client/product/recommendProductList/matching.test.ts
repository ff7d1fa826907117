/*
 * Checks which lines an order of a main product and its accessories gets, when their quantities
 * match, and how changes to a row are applied.
 */
import { expect, test } from 'vitest'
import type { PartMatchProduct } from '@/platform/Product.ts'
import { checkedGoods, goodsAsChosen } from './matching.ts'

const main = { IdStr: 'main', Name: '', UnitIdStr: 'u' }
/**
 * The id keeps the place in the arguments, so a skipped accessory leaves a visible gap, as in a0,
 * a2.
 */
const goods = (...counts: (number | undefined)[]) =>
  counts.map((CartCount, index) => ({ IdStr: `a${index}`, UnitIdStr: 'v', CartCount }) as PartMatchProduct)

// In plain floating point 0.1 + 0.2 is not 0.3, so that case fails without decimal sums.
test.each([
  ['one each for two', 2, goods(1, 1), true, ['main', 'a0', 'a1'], true],
  ['one for two', 2, goods(1, 0), true, ['main', 'a0'], false],
  ['parts are summed exactly', 0.3, goods(0.1, undefined, 0.2), true, ['main', 'a0', 'a2'], true],
  ['the main product alone, where accessories may be left out', 2, goods(0, 0), false, ['main'], true],
])('%s', (_, unitNumber, list, isRequired, ids, ok) => {
  const order = checkedGoods({ main, unitNumber, goods: list, isRequired })
  expect(order.lines.map(({ ProductId }) => ProductId)).toEqual(ids)
  // The first accessory comes right after the main product, at 1; without accessories there is
  // none, hence -1.
  expect(order.lines.map(({ IsMainProduct }) => IsMainProduct).indexOf(false)).toBe(ids.length > 1 ? 1 : -1)
  expect(order.ok).toBe(ok)
})

test('another specification brings its own tag, or none', () => {
  const [first, second] = goods(0, 0).map((one) => ({ ...one, PromotionName: '满减' }))
  // The change with an id replaces its row and drops the tag; the one without is merged and keeps
  // it.
  const changes = { a0: { IdStr: 'a0-red', UnitIdStr: 'v', CartCount: 1 }, a1: { CartCount: 2 } }
  expect(goodsAsChosen([first!, second!], changes)).toEqual([changes.a0, { ...second, CartCount: 2 }])
})
