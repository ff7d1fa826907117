/*
 * Checks what a product page offers and says: the buy buttons, the facts and limits near the
 * price, the parameter list and the panel of a sale. The cases spread a few fields over one
 * ordinary product, so each row shows just what makes the difference. The expected values are the
 * finished Chinese texts, which makes wording, order and number format part of what is checked.
 */
import { describe, expect, it } from 'vitest'
import type { ProductDetail } from '@/platform/goods.ts'
import { buyBar } from './bar.ts'
import { detailFacts, detailLimits, parametersOf } from './facts.ts'
import { saleView } from '@/shared/goodsSpec/sale.ts'

const product: ProductDetail = {
  IdStr: '7',
  Name: '窗帘',
  IsPutaway: true,
  IsOrder: true,
  AffiliationId: '1',
  OldOrderPrice: 80,
  MarketPrice: 99.5,
  UnitName: '片',
  MinOrderCount: 2,
  MaxOrderCount: 9,
  SpecNameList: [],
  ProductSpecValueList: [],
  ProductSpecdateList: [],
}
const presale = { IsSalesPresell: true, PresellType: 1, PresellState: 1, SoldPercent: 30 } as const
/**
 * Differs from the presale only in its type, which is text here and a number there.
 */
const flash = { ...presale, PresellType: '3' } as const
const list = { IsMultiActivity: true, PromotionContent: promotion('7004') }

/**
 * A function declaration is hoisted, so `list` above can already call it.
 */
function promotion(CartPromotionMainId: string) {
  return { PromotionId: '7', RuleName: '满减', RuleContentList: [], CartPromotionMainId }
}

describe('the ways to buy', () => {
  it.each<[string, Partial<ProductDetail> | undefined, string]>([
    ['goods on their way', undefined, '加入购物车 立即购买'],
    ['ordinary goods', {}, '加入购物车 立即购买'],
    ['a running presale', presale, '加入购物车 立即预定'],
    ['a running flash sale', flash, '加入购物车 立即购买'],
    ['a presale to come', { ...presale, PresellState: 0 }, '(活动还未开始)'],
    ['a flash sale to come', { ...flash, PresellState: 0 }, '加入购物车'],
    ['nearly sold out', { ...presale, SoldPercent: 99.6 }, '加入购物车 立即预定'],
    ['sold out', { ...flash, SoldPercent: 100 }, '(已售罄)'],
    ['a package', { PackageId: 3, ...list }, '立即购买'],
    ['goods of several promotions', list, '加入购物清单 立即购买'],
  ])('%s', (_, fields, shown) => {
    // Shopping lists are on for every row, yet only goods of several promotions get the list
    // button: the switch alone doesn't change the others.
    const session = { TarnelDeliver: false, hasShoppingLists: true }
    // Undefined fields pass on no product at all, as while it loads; an empty object means the
    // ordinary product.
    const bar = buyBar(fields && { ...product, ...fields }, session)
    // The parentheses tell a closed bar from buttons, since both end up as one text.
    expect(bar.closed ? `(${bar.closed})` : bar.buttons.map(({ text }) => text).join(' ')).toBe(shown)
  })

  it('leaves guests out of shopping lists', () => {
    const guest = { TarnelDeliver: false, hasShoppingLists: true, isGuest: true }
    // The add button is dropped for a guest, not turned back into the one for the cart.
    expect(buyBar({ ...product, ...list }, guest).buttons.map(({ text }) => text)).toEqual(['立即购买'])
  })
})

describe('the line below the price', () => {
  const plain = { IsMemberCard: false, IsDeliver: false, IsOrderCount: false }
  const several = { IsAllUnits: true, BasePrice: 8, BaseUnitName: '米' }
  const sales = { SaleQtyText: '12片', MonthSalesNumText: '3片' }

  // The base product has a market price of 99.5, so rows about something else have to suppress it:
  // `IsShowMarkPrice: true` leaves it out, and so does `IsMemberCard`.
  it.each<[string, Partial<ProductDetail>, Partial<typeof plain>, string[]]>([
    ['market price', { StockContent: '库存：5' }, {}, ['市场价：99.50/片', '库存：5']],
    ['no market price', { IsShowMarkPrice: true, StockContent: '库存：5' }, {}, ['库存：5']],
    ['price on request', { IsAllowPriceName: true, ...several }, {}, ['市场价：0.00']],
    ['member prices', several, { IsMemberCard: true }, ['单价:8.00/米']],
    ['sales', { ...sales, IsShowMarkPrice: true }, { IsOrderCount: true }, ['销量:12片']],
    [
      'sales of a shop',
      { ...sales, IsShowMarkPrice: true },
      { IsDeliver: true },
      ['销量:12片', '月销量:3片'],
    ],
  ])('%s', (_, fields, session, shown) => {
    expect(detailFacts({ ...product, ...fields }, { ...plain, ...session })).toEqual(shown)
  })

  it('takes the market price of the chosen unit', () => {
    const box = { IdStr: '2', Name: '箱', ConversionUnitName: '箱(10片)', Price: 800, Markprice: 995 }
    // The unit's own 995 wins over the product's 99.5, and its short `Name` is shown, not
    // `ConversionUnitName`.
    expect(detailFacts(product, plain, box)).toEqual(['市场价：995.00/箱'])
  })

  it.each<[string, Partial<ProductDetail>, string, string]>([
    ['ordinary goods', {}, '起订量：2片', '限订量：9片'],
    ['a package', { PackageId: 3 }, '', ''],
    ['a sale with nothing left', { ...presale, MaxOrderCount: -5, MinOrderCount: 0 }, '', '限购量：0片'],
  ])('limits of %s', (_, fields, min, max) => {
    // The package inherits limits of 2 and 9, but both are blanked because it isn't on sale. A
    // negative maximum reads as 0.
    expect(detailLimits({ ...product, ...fields }, '片')).toMatchObject({ min, max })
  })
})

it('lists only parameters that say something', () => {
  const fields = { BrandName: '安禾', BrandItemId: '5', Barcode: '' }
  const own = [
    { Name: '材质', Value: '棉' },
    { Name: '产地', Value: '' },
  ]
  const shown = { ...product, ...fields, ProductCustomerItemDataList: own }
  // The empty barcode and origin drop out, as do fields the product lacks. The session's
  // `set_brandName` replaces the usual heading of the brand.
  expect(parametersOf(shown, { set_brandName: '系列' })).toEqual([
    { name: '系列', value: '安禾', articleId: '5' },
    { name: '材质', value: '棉' },
  ])
})

describe('the panel of a sale', () => {
  // Fractions go up to the next whole percent, so 0.4 already shows as 1, while 0 stays 0. At 99.6
  // the panel says 100 although the goods can still be bought.
  it.each([
    [0.4, 1],
    [99.6, 100],
    [34.5, 35],
    [0, 0],
  ])('%d percent sold', (SoldPercent, percent) => {
    expect(saleView({ ...product, ...presale, SoldPercent })).toMatchObject({ percent, sold: '已售 0片' })
  })

  it('counts to the start, then to the end', () => {
    // One time has a "T", the other a space and milliseconds. Both are read as local time, and the
    // milliseconds are dropped.
    const times = { PresellStartTime: '2026-12-24T10:00:00', PresellEndTime: '2026-12-25 10:00:00.123' }
    expect(saleView({ ...product, ...flash, ...times })).toMatchObject({
      caption: '距离抢购结束',
      PresellEndTime: new Date(2026, 11, 25, 10).getTime(),
    })
    // Before the start, `PresellEndTime` of the view carries the start time: it is whatever moment
    // the countdown runs to. Months count from 0 in `Date`, so 11 is December.
    expect(saleView({ ...product, ...presale, ...times, PresellState: 0 })).toMatchObject({
      caption: '距离活动开始',
      PresellEndTime: new Date(2026, 11, 24, 10).getTime(),
    })
    expect(saleView({ ...product, ...presale, PresellEndTime: undefined }).PresellEndTime).toBeUndefined()
  })
})
