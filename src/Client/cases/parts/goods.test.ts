import { expect, test } from 'vitest'
import { isCart, priceText } from './goods.ts'

const plain = { IsOrder: true, IsAllowPriceName: false, OrderPrice: 86 }
const presale = { ...plain, IsSalesPresell: true, PresellType: 1, PresellState: 1, SoldPercent: 40 }

test.each<[string, Parameters<typeof isCart>[0], boolean]>([
  ['ordinary goods', plain, true],
  ['not to be ordered', { ...plain, IsOrder: false }, false],
  ['a price on request', { ...plain, IsAllowPriceName: true }, false],
  ['made to order', { ...plain, CustomType: 1 }, false],
  ['a running presale', presale, true],
  ['a presale that is still ahead', { ...presale, PresellState: 0 }, false],
  ['a flash sale that is still ahead', { ...presale, PresellType: 3, PresellState: 0 }, true],
  ['sold out', { ...presale, SoldPercent: 100 }, false],
])('%s in a case', (_, goods, may) => expect(isCart(goods)).toBe(may))

test('a price on request is words, not money', () => {
  const goods = { ...plain, ProductIdStr: '1', UnitIdStr: '1', ProductName: '柔纱帘', UnitName: '片' }
  expect(priceText(goods)).toBe('¥86.00/片')
  expect(priceText({ ...goods, IsAllowPriceName: true, PriceName: '按窗报价' })).toBe('按窗报价/片')
})
