import { expect, test } from 'vitest'
import { quantityRefusal, refusalOf } from './orderRules.ts'

test.each([
  [{}, undefined],
  [{ IsOrder: false }, '该规格商品不允许订购'],
  [{ IsAllowPriceName: true }, '价格面议商品不能加入购物车'],
  [{ IsAllowPriceName: true, IsOrder: false }, '价格面议商品不能加入购物车'],
  // In a sale the price is the same for all.
  [{ IsAllowPriceName: true, IsSalesPresell: true }, undefined],
  [{ IsAllowPriceName: true, IsSalesPresell: true, IsOrder: false }, '该规格商品不允许订购'],
])('%j', (product, refusal) => {
  expect(refusalOf(product)).toBe(refusal)
})

test.each([
  [2.5, 3, 0, '数量不能小于起订量:3', 3],
  [11, 0, 10, '数量不能超过限订量:10', 10],
  [10, 3, 10, undefined, undefined],
  [99999, 0, 0, undefined, undefined],
  [1, 0, -5, undefined, undefined],
  // Less is left of a sale than can be ordered at least.
  [5, 5, 2, undefined, undefined],
  [6, 5, 2, '数量不能超过限订量:5', 5],
])('%s, from %s to %s', (count, least, most, message, quantity) => {
  expect(quantityRefusal({ count, least, most })).toEqual(message && { message, quantity })
})
