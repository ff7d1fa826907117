import { expect, it } from 'vitest'
import type { WholeHouseDetail, WholeHouseLine, WholeHouseScheme } from '@/platform/WholeHouse.ts'
import { count, orderedOf, orderLines, readChoice, writeChoice } from './house.ts'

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
  OtherProductList: [line('x', 1, false), line('y', 2)],
}

it('starts with what can be had, and counts shared products once', () => {
  const ordered = orderedOf(house, { schemes: {}, extras: [0, 1] })
  expect(count(ordered)).toEqual({ paid: '1000.10', whole: '1200.10', discount: '200.00', products: 3 })
  expect(orderLines(ordered)).toEqual([
    { ProductId: 'a', OrderCount: 1 },
    { ProductId: 'b', OrderCount: 1 },
    { ProductId: 'a', OrderCount: 3 },
    { ProductId: 'y', OrderCount: 2 },
  ])
})

it('finds its choice again, but not that of another package', () => {
  const choice = { schemes: { 0: 0, 1: 1 }, extras: [1] }
  const kept = writeChoice(house, choice)
  expect(kept).toEqual({
    houseId: '7',
    packageItems: [
      { productareaindex: '0', packageindex: '1' },
      { productareaindex: '1', packageindex: '1' },
    ],
    otherList: [{ otherIndex: '1' }],
  })
  const found = readChoice(kept, '7')!
  expect(orderedOf(house, found)).toEqual(orderedOf(house, choice))
  expect(readChoice(kept, '8')).toBeUndefined()
})
