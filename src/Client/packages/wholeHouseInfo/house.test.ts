/*
 * Runs the functions of house.ts on one small house, whose areas have a closed scheme before an
 * open one, two open ones, and only a closed one. The first test follows the defaults through to
 * totals and order lines; the second changes the house around a choice that stays the same.
 */
import { expect, it } from 'vitest'
import type { WholeHouseDetail, WholeHouseLine, WholeHouseScheme } from '@/platform/WholeHouse.ts'
import { count, goneIn, orderedOf, orderLines, schemeIn, schemeKey } from './house.ts'

const line = (ProductIdStr: string, OrderCount = 1, IsCanBuy = true): WholeHouseLine => ({
  ProductIdStr,
  ProductName: ProductIdStr,
  IsCanBuy,
  OrderCount,
  OldOrderPrice: 50,
})
const scheme = (price: number, goods: WholeHouseLine[], IsUnEnable = false): WholeHouseScheme => ({
  Name: '',
  IsUnEnable,
  PackagePrice: price,
  OldPackagePrice: price + 100,
  IsShowOriginalPrice: true,
  ProductList: goods,
})
const house: WholeHouseDetail = {
  IdStr: '7',
  Title: '',
  ProductAreaList: [
    { IdStr: '1', Name: '', PackageList: [scheme(1, [], true), scheme(900, [line('a'), line('b')])] },
    { IdStr: '2', Name: '', PackageList: [scheme(0.1, [line('a', 3)]), scheme(0.2, [line('c')])] },
    { IdStr: '3', Name: '', PackageList: [scheme(5, [line('d')], true)] },
  ],
  OtherProductList: [line('x', 1, false), line('y', 2), line('y', 5)],
}

it('starts with what can be had, and counts shared products once', () => {
  const ordered = orderedOf(house, { schemes: {}, extras: ['x', 'y'] })
  // Area 1 passes over its closed scheme and takes 900, area 2 takes 0.1, area 3 gives nothing. Of
  // the extras, x can't be bought and y adds 2 × 50 to both sums: paid is 900 + 0.1 + 100, whole
  // 1000 + 100.1 + 100.
  expect(count(ordered)).toEqual({ paid: '1000.10', whole: '1200.10', discount: '200.00', products: 3 })
  expect(orderLines(ordered)).toEqual([
    { ProductId: 'a', OrderCount: 1 },
    { ProductId: 'b', OrderCount: 1 },
    { ProductId: 'a', OrderCount: 3 },
    { ProductId: 'y', OrderCount: 2 },
  ])
})

it('keeps a choice by the scheme itself, and takes no other in its place', () => {
  const [first, second, closed] = house.ProductAreaList!
  const [other, wanted] = second!.PackageList!
  const choice = { schemes: { 2: schemeKey(wanted!) }, extras: [] }
  expect(schemeIn(second!, choice)).toBe(1)
  const moved = { ...second!, PackageList: [wanted!, other!] }
  expect(schemeIn(moved, choice)).toBe(0)
  expect(goneIn(house, choice)).toEqual([])

  // The other scheme is still open, but its key isn't the chosen one, so the area counts as gone
  // and adds nothing to the order.
  const shut = { ...second!, Name: '卧室', PackageList: [{ ...wanted!, IsUnEnable: true }, other!] }
  const left = { ...house, ProductAreaList: [first!, shut, closed!] }
  expect(goneIn(left, choice)).toEqual(['卧室'])
  expect(orderLines(orderedOf(left, choice)).map(({ ProductId }) => ProductId)).toEqual(['a', 'b'])
})
