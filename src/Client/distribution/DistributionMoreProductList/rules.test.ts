import { expect, it } from 'vitest'
import { LaunchReader } from '@/phone/launch.ts'
import { pageBehind } from './back.ts'
import { promotedRefusal } from './cartChecks.ts'
import { changesOf, promotedFilters, startFilter } from './filters.ts'

type Goods = Parameters<typeof promotedRefusal>[0]

function goods({ buyNum = '1', min = '', max = '', lacksMaterial = false, state = 'ready', ...product }) {
  return {
    product: { IsOrder: true, CustomType: 0, ...product },
    state,
    fields: { buyNum, hidMin: min, hiddMax: max },
    choice: { lacksMaterial },
  } as unknown as Goods
}

it('says the first reason why goods can’t go into the cart', () => {
  const onRequest = { IsAllowPriceName: true }
  const closed = { IsOrder: false }
  const custom = { CustomType: 1, lacksMaterial: true }
  for (const [given, reason] of [
    [{}, ''],
    [{ state: 'missing', ...onRequest }, '已下架商品不能加入购物车'],
    [{ ...onRequest, ...closed }, '价格面议商品不能加入购物车'],
    [{ ...closed, buyNum: '12', max: '10' }, '该规格商品不允许订购'],
    [{ buyNum: '12', max: '10', ...custom }, '数量不能超过限订量'],
    [{ buyNum: '3', min: '5' }, '数量不能小于起订量'],
    [{ buyNum: '1200', min: '0', max: '' }, ''],
    [custom, '定制商品请先选择定制类型'],
  ] as const) {
    expect(promotedRefusal(goods(given), true)).toBe(reason)
  }
  expect(promotedRefusal(goods(closed), false)).toBe('无价格商品不能加入购物车')
  expect(promotedRefusal(goods(onRequest), false)).toBe('价格面议商品不能加入购物车')
})

it('starts with what it was opened for', () => {
  const start = (query: string) => startFilter({ isAppProductShowMulti: 'false' }, new LaunchReader(query))
  expect(start('LabelId=7&searchName=帘')).toMatchObject({
    LabelId: '7',
    BrandId: '',
    searchName: '帘',
    specshow: false,
  })
  expect(start('specshow=true')).toMatchObject({ specshow: true, stockstate: 0 })
})

it('has one order, by price or by sales', () => {
  const filter = startFilter({ isAppProductShowMulti: 'true' }, new LaunchReader(''))
  const choices = { brands: [], labels: [], brandName: '品牌', labelName: '标签' }
  const chosen = (orderby: string) =>
    promotedFilters({ ...filter, ...changesOf('sales', orderby) }, choices)
      .slice(3)
      .map((one) => one.chosen)
  expect(chosen('salesDesc')).toEqual(['default', 'salesDesc'])
  expect(chosen('priceAsc')).toEqual(['priceAsc', 'default'])
})

it('leads back to the page that it was opened from', () => {
  for (const [respage, page] of [
    ['centerpage', 'DistributionCenter'],
    ['orderpage', 'DistributionOrderList'],
    ['cateorderpage', 'DistributionCategoryOrderList'],
    ['elsewhere', undefined],
    ['', 'ProductCategoryGoodsList'],
  ] as const) {
    expect(pageBehind(respage, { IsUseOldCategoryListStyle: false })).toBe(page)
  }
  expect(pageBehind('', { IsUseOldCategoryListStyle: true })).toBe('ProductCategoryList')
})
