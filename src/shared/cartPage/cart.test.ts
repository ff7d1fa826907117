/*
 * Pins down the pure cart arithmetic and ordering without a server or a mounted page. Rows come
 * from one small factory, and each case overrides just the fields that its rule reads. The tables
 * cover the edges: empty carts, rounding, lines that can't be ordered and stock limits.
 */
import { describe, expect, it, test } from 'vitest'
import type { CartLine } from '@/platform/cart.ts'
import { byShop, takesAllStock, newestFirst, sortRows, type CartRow } from './rows.ts'
import { cartTotals } from './totals.ts'

/**
 * The price follows `OldPrice` unless a case overrides it, so a plain row carries no discount of
 * its own.
 */
const row = (line: Partial<CartLine>, more: Partial<CartRow> = {}): CartRow => ({
  line: { OldPrice: 10, IsCanSelect: true, IsSalesPresell: 'default', ...line } as CartLine,
  count: 1,
  savedCount: 1,
  price: line.OldPrice ?? 10,
  isTicked: true,
  ...more,
})

describe('totals', () => {
  // These add up to exactly 0.3 in decimal arithmetic, where binary floats give
  // 0.30000000000000004. With 0.3 off, the net is zero and is raised to the minimum of 0.01.
  const dimes = [row({ OldPrice: 0.1 }), row({ OldPrice: 0.2 })]
  test.each([
    ['nothing ticked', [row({}, { isTicked: false })], 5, 0, 0, '0.00', 0],
    ['an empty cart', [], 0, 0, 0, '0.00', 0],
    ['prices and the whole discounted', [row({}, { price: 9.5, count: 10 })], 5, 100, 10, '90.00', 1],
    ['discounted fully, in binary fractions', dimes, 0.3, 0.3, 0.3, '0.01', 2],
    ['half a cent', [row({ OldPrice: 1.005 })], 0, 1.005, 0, '1.01', 1],
  ])('%s', (_case, rows, discount, OldSumPrice, TotalDiscountPrice, net, selectproduct) => {
    const totals = cartTotals(rows, discount)
    expect(totals).toMatchObject({ OldSumPrice, TotalDiscountPrice, net, selectproduct })
  })

  test.each([
    ['every line that can be ordered', [row({}), row({ IsCanSelect: false }, { isTicked: false })], true],
    ['one is missing', [row({}), row({}, { isTicked: false })], false],
    ['none can be ordered', [row({ IsCanSelect: false }, { isTicked: false })], false],
  ])('select-all: %s', (_case, rows, isAllTicked) => {
    expect(cartTotals(rows, 0).isAllTicked).toBe(isAllTicked)
  })
})

// Stock counts in base units: 2 × 5 reaches 10, while 1 × 5 leaves some. Empty stock, permitted
// overselling and presale lines give no hint, however large the count.
test.each([
  [{ StockQty: 10, Conversion: 5 }, 2, true],
  [{ StockQty: 10, Conversion: 5 }, 1, false],
  [{ StockQty: 0 }, 5, false],
  [{ StockQty: 1, IsAllowSurpass: true }, 5, false],
  [{ StockQty: 1, IsSalesPresell: '6001' }, 5, false],
])('the stock of %o is taken up by %d: %s', (line, count, isShown) => {
  expect(takesAllStock(row(line, { count }))).toBe(isShown)
})

it('goods are put in order by their texts as people read them, and by time as they came', () => {
  const rows = ['A-10', 'A-9', 'B-1'].map((ModleNum) => row({ ModleNum }))
  const models = (order: Parameters<typeof sortRows>[1]) =>
    sortRows(rows, order).map(({ line }) => line.ModleNum)
  // Digits compare as numbers, so 9 comes before 10; a plain string comparison would put "A-10"
  // first.
  expect(models({ key: 'ModleNum', isDescending: false })).toEqual(['A-9', 'A-10', 'B-1'])
  expect(models({ key: 'ModleNum', isDescending: true })).toEqual(['B-1', 'A-10', 'A-9'])
  // Sorting by time reads no field: the order of arrival counts as newest first, and ascending
  // just reverses it.
  expect(models(newestFirst)).toEqual(['A-10', 'A-9', 'B-1'])
  expect(models({ ...newestFirst, isDescending: false })).toEqual(['B-1', 'A-9', 'A-10'])
})

it('the goods of a shop stand together', () => {
  const rows = ['1', '2', '1'].map((ShopAffidataId) => row({ ShopAffidataId }))
  expect(byShop(rows).map((shop) => [shop.shopId, shop.rows.length])).toEqual([
    ['1', 2],
    ['2', 1],
  ])
})
