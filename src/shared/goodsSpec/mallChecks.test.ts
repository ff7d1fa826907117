/*
 * Checks which reason `mallRefusal` gives first, and which checks each page's popup drops. `goods`
 * builds just the fields that the function reads, and `leavesOut` takes the dropped checks from
 * the real popup table, so a change to that table shows up here.
 */
import { expect, it } from 'vitest'
import { mallRefusal, ownPopup } from './mallChecks.ts'

type Goods = Parameters<typeof mallRefusal>[0]

/**
 * Defaults describe goods that pass; whatever isn't named here lands on the product, over its
 * defaults. The cast hides missing fields from the type checker.
 */
function goods({ count = 1, least = 0, most = 0, lacksMaterial = false, state = 'ready', ...product }) {
  return {
    product: { IsOrder: true, CustomType: 0, ...product },
    state,
    chosen: { count, least, most },
    choice: { lacksMaterial },
  } as unknown as Goods
}

const leavesOut = (page: string) => ownPopup(page)!.leavesOut!
const onRequest = { IsAllowPriceName: true }
const closed = { IsOrder: false }
const custom = { CustomType: 1, lacksMaterial: true }

// Most cases break several rules at once, so they pin the order: 12 of at most 10 without a
// material reports the quantity, not the material.
it.each([
  [{}, undefined],
  [{ state: 'missing', ...onRequest }, '已下架商品不能加入购物车'],
  [{ ...onRequest, ...closed }, '价格面议商品不能加入购物车'],
  [{ ...closed, count: 12, most: 10 }, '该规格商品不允许订购'],
  [{ count: 12, most: 10, ...custom }, '数量不能超过限订量'],
  [{ count: 3, least: 5, ...custom }, '数量不能小于起订量'],
  [{ count: 1200, least: 0, most: 0 }, undefined],
  [custom, '定制商品请先选择定制类型'],
] as const)('the first reason counts why %j can’t go into the cart', (given, reason) => {
  expect(mallRefusal(goods(given), leavesOut('Shop/proActivityinfo'), true)).toBe(reason)
})

it('without prices there is nothing to say about a price on request', () => {
  const all = leavesOut('Shop/proActivityinfo')
  expect(mallRefusal(goods(closed), all, false)).toBe('无价格商品不能加入购物车')
  expect(mallRefusal(goods(onRequest), all, false)).toBe('价格面议商品不能加入购物车')
})

it.each([
  ['Shop/proActivityinfo', []],
  ['Shop/order_promotion_details', ['a hidden price']],
  ['Shop/DistributionMoreProductList', ['too few']],
  ['Shop/index2', ['no material']],
  ['Client/DistributionMoreProductList', []],
])('%s lets through: %j', (page, through) => {
  const passes = (given: object, showsPrices = true) =>
    mallRefusal(goods(given), leavesOut(page), showsPrices) === undefined
  // Each case breaks one rule alone, so passing means that the page drops that check.
  const cases = {
    'a hidden price': passes({}, false),
    'too few': passes({ count: 3, least: 5 }),
    'too many': passes({ count: 12, most: 10 }),
    'no material': passes(custom),
    'no order': passes(closed),
  }
  // Names come out in the order of `cases`, which the expected lists must follow.
  expect(Object.entries(cases).flatMap(([name, isThrough]) => (isThrough ? name : []))).toEqual(through)
})
