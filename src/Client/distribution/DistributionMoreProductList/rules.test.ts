/*
 * Checks the rules of the distributor's goods list: the filter it opens with, the one order shared
 * by price and sales, and the page that back leads to.
 */
import { expect, it } from 'vitest'
import { LaunchReader } from '@/phone/launch.ts'
import { pageBehind } from './back.ts'
import { changesOf, promotedFilters, startFilter } from './filters.ts'

it('starts with what it was opened for', () => {
  const start = (query: string) => startFilter({ isAppProductShowMulti: false }, new LaunchReader(query))
  expect(start('LabelId=7&searchName=帘')).toMatchObject({
    LabelId: '7',
    BrandId: '',
    searchName: '帘',
    specshow: false,
  })
  // `proname` counts only when `searchName` is empty.
  expect(start('proname=抱枕')).toMatchObject({ searchName: '抱枕' })
  // Parameters override the session's default, and the stock filter starts at 0, its value for no
  // choice.
  expect(start('specshow=true')).toMatchObject({ specshow: true, stockstate: 0 })
})

it('has one order, by price or by sales', () => {
  const filter = startFilter({ isAppProductShowMulti: true }, new LaunchReader(''))
  const choices = { brands: [], labels: [], brandName: '品牌', labelName: '标签' }
  // Skips brand, label and stock, which leaves the price and sales entries, in that order.
  const chosen = (orderby: string) =>
    promotedFilters({ ...filter, ...changesOf('sales', orderby) }, choices)
      .slice(3)
      .map((one) => one.chosen)
  expect(chosen('salesDesc')).toEqual(['default', 'salesDesc'])
  // Even when set through the sales entry, a price order shows under price, since both write
  // `orderby`.
  expect(chosen('priceAsc')).toEqual(['priceAsc', 'default'])
})

// An unknown name gives undefined, so no way back is set; an empty one falls back to the category
// page.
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
  // The old category style changes the fallback for clients, while a shop gets this page whatever
  // the style.
  expect(pageBehind('', { IsUseOldCategoryListStyle: true })).toBe('ProductCategoryList')
  expect(pageBehind('', { IsUseOldCategoryListStyle: false }, 'Shop')).toBe('ProductCategoryList')
})
