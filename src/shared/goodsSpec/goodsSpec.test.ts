/*
 * Pins down the rules for choosing specifications and for ordering, on plain data without a page
 * or server. The first tests share one drawn product: its groups and marks go through taps into
 * the texts that requests and the screen use. The tables after them give refusals, sale states,
 * limits and prices only the fields that matter to a case. The last test compares cart lines
 * before and after an addition.
 */
import { describe, expect, it } from 'vitest'
import type { ProductDetail, SpecGroups } from '@/platform/goods.ts'
import { cartRefusal, purchaseRefusal } from './buyRules.ts'
import {
  customSpecsOf,
  groupsOf,
  lacksMaterial,
  marksOf,
  missingNames,
  specDataOf,
  specTextOf,
  tapValue,
  withMaterial,
} from './choice.ts'
import { offerOf, orderLimits } from './offer.ts'
import { shownPrice } from './price.ts'
import { grownLines, type ProductCartLine } from './useCartLines.ts'

/**
 * The lists belong together by index: '白' at index 0 is looked up among the values at index 0,
 * which marks group 12 with 301. Index 2 has no chosen value, so group 14 gets no mark.
 */
const drawn: SpecGroups = {
  SpecNameList: [
    { id: '12', value: '颜色' },
    { id: '13', value: '尺寸' },
    { id: '14', value: '' },
  ],
  ProductSpecValueList: [{ value: '白' }, { value: 'S' }],
  ProductSpecdateList: [
    [
      { id: '301', value: '白', isrelease: true },
      { id: '302', value: '黑', isrelease: true },
    ],
    [
      { id: '401', value: 'S', isrelease: true },
      { id: '402', value: '定做', iscustom: true, isrelease: true },
    ],
  ],
}
const groups = groupsOf(drawn)
const [white, black] = drawn.ProductSpecdateList[0]!
const [small, custom] = drawn.ProductSpecdateList[1]!

describe('a choice of specifications', () => {
  it('starts with those of the product', () => {
    const marks = marksOf(drawn)
    expect(specDataOf(groups, marks)).toBe('12-301,13-401,')
    expect(specTextOf(groups, marks)).toBe('颜色:白,尺寸:S')
    expect(missingNames(groups, marks)).toBe('')
  })

  // The second case taps 301 while it is marked: group 12 loses its mark and is named as missing.
  // In the third, the words say 定制 and not the value's own 定做, since `iscustom` replaces the text.
  it.each([
    ['another value', '12', black!, '12-302,13-401,', '颜色:黑,尺寸:S', ''],
    ['the chosen one', '12', white!, '13-401,', '尺寸:S', '颜色 '],
    ['one made to measure', '13', custom!, '12-301,13-402,', '颜色:白,尺寸:定制', ''],
  ])('follows a tap on %s', (_, group, value, SpecData, text, missing) => {
    const marks = tapValue(marksOf(drawn), group, value)
    expect(specDataOf(groups, marks)).toBe(SpecData)
    expect(specTextOf(groups, marks)).toBe(text)
    expect(missingNames(groups, marks)).toBe(missing)
  })

  it('names every group that lacks a value, and sends a lone comma', () => {
    expect(missingNames(groups, new Map())).toBe('颜色 尺寸 ')
    expect(specDataOf(groups, new Map())).toBe(',')
    // Without groups there is nothing to choose, so nothing is missing either.
    expect(missingNames(groupsOf({}), new Map())).toBe('')
  })

  it('keeps a value that is made to measure when it is tapped again', () => {
    const marks = tapValue(marksOf(drawn), '13', custom!)
    // The second tap sets 402 again instead of deleting it, as `iscustom` is true. The result is a
    // new map, hence a comparison by content.
    expect(tapValue(marks, '13', custom!)).toEqual(marks)
  })

  it('orders a material only with the value that it is for', () => {
    const marks = tapValue(marksOf(drawn), '13', custom!)
    const materials = new Map([['13', { id: '9', name: '橡木' }]])
    expect(lacksMaterial(groups, marks, new Map())).toBe(true)
    // Without a material the entry is "13-402-"; its trailing hyphen makes `withMaterial` drop it.
    expect(withMaterial(customSpecsOf(groups, marks, new Map()))).toBe('')
    expect(withMaterial(customSpecsOf(groups, marks, materials))).toBe('13-402-9')
    // The material of group 13 is still in the map, but 401 is marked now, so the entry for 402
    // carries none and is dropped.
    expect(withMaterial(customSpecsOf(groups, tapValue(marks, '13', small!), materials))).toBe('')
  })
})

describe('what can be ordered', () => {
  // In the last case both reasons apply: the ban on ordering is told before the missing material.
  it.each([
    [{ CustomType: 1 }, true, '定制商品请先选择定制类型'],
    [{ CustomType: 1 }, false, undefined],
    [{ CustomType: 1, IsOrder: false }, true, '该规格商品不允许订购'],
  ])('goes into the cart: %j', (product, lacks, refusal) => {
    expect(cartRefusal(product, lacks)).toBe(refusal)
  })

  // An inquiry lifts only the refusal for a price on request. Goods with `IsOrder` false stay
  // refused.
  it.each([
    [{ IsAllowPriceName: true }, false, '价格面议商品请先联系客服询价'],
    [{ IsAllowPriceName: true }, true, undefined],
    [{ IsAllowPriceName: true, IsOrder: false }, true, '该规格商品不允许订购'],
  ])('is bought at once: %j, by inquiry: %s', (product, TarnelDeliver, refusal) => {
    expect(purchaseRefusal(product, { TarnelDeliver })).toBe(refusal)
  })
})

describe('a presale or flash sale', () => {
  const sale = (PresellType: 1 | 3 | '3', PresellState: 0 | 1, SoldPercent = 0) => ({
    IsSalesPresell: true,
    PresellType,
    PresellState,
    SoldPercent,
  })
  // The flash sale ahead has its type as a text and must still be told from a presale, which can't
  // be added yet. 99.6 percent doesn't count as sold out, while 100 does, and that goes before
  // "not started" although the state is 0.
  it.each([
    ['ordinary goods', {}, ['add', 'buyNow'], ''],
    ['presale ahead', sale(1, 0), [], '活动还未开始'],
    ['flash sale ahead', sale('3', 0), ['add'], ''],
    ['presale running', sale(1, 1, 99.6), ['add', 'reserve'], ''],
    ['flash sale running', sale(3, 1), ['add', 'reserve'], ''],
    ['sold out', sale(3, 0, 100), [], '已售罄'],
  ])('%s', (_, product, open, closed) => {
    const offer = offerOf(product)
    // The ways are filtered in this fixed order, so a case has to list its open ways in the same
    // order.
    expect((['add', 'buyNow', 'reserve'] as const).filter((way) => offer[way])).toEqual(open)
    expect(offer.closed).toBe(closed)
  })

  it('shows what is left to the account', () => {
    expect(orderLimits({ MinOrderCount: 2, MaxOrderCount: 10 }, '件')).toMatchObject({
      min: '起订量：2件',
      max: '限订量：10件',
    })
    // A maximum below zero shows as 0, whereas a missing one shows no text at all. In a sale the
    // word for the limit changes too.
    expect(orderLimits({ MaxOrderCount: -5, IsSalesPresell: true }, '件')).toMatchObject({
      min: '',
      max: '限购量：0件',
    })
    expect(orderLimits({}, '件')).toEqual({ min: '', max: '', isExplained: false })
  })
})

describe('the price', () => {
  const units = [
    { IdStr: '1', Name: '片', ConversionUnitName: '片', Price: 10, Markprice: 12 },
    { IdStr: '2', Name: '箱', ConversionUnitName: '箱(10片)', Price: 100, Markprice: 120 },
  ]
  const goods = {
    OldOrderPrice: 10,
    CusOrderPrice: 10,
    MemberPrice: 9.2,
    PresellPrice: 8,
    PromotionName: '春季预售',
    PriceName: '面议',
    UnitName: '片',
    UnitIdStr: '1',
    ProductUnitDataList: units,
  } as ProductDetail
  const running = { IsSalesPresell: true, PresellType: 1, PresellState: 1 } as const
  const ahead = { IsSalesPresell: true, PresellType: 3, PresellState: 0 } as const
  // Each session adds one field to the one before: `other` has `IsMemberCard` but isn't a member,
  // `member` is both.
  const plain = { IsMember: false, IsMemberCard: false, MemberPriceName: '会员价' }
  const other = { ...plain, IsMemberCard: true }
  const member = { ...other, IsMember: true }

  // A member's box costs 92 instead of 100, in the proportion of 9.2 to 10 for a piece. In a
  // running sale the member still gets 9.2, not the sale's 8. Only the fields named in a case are
  // compared.
  it.each([
    ['of ordinary goods', {}, plain, 0, { price: 10, unit: '片', label: '' }],
    ['of a box', {}, plain, 1, { price: 100, unit: '箱' }],
    ['on request', { IsAllowPriceName: true }, plain, 0, { price: '面议' }],
    ['in a sale', running, plain, 0, { label: '春季预售价', price: 8, struck: 10 }],
    ['before a flash sale', ahead, plain, 0, { label: '', price: 10, struck: undefined }],
    ['for a member', { IsShowMemberPrice: true }, member, 1, { label: '会员价', price: 92, struck: 100 }],
    ['for others', { IsShowMemberPrice: true }, other, 0, { price: 10, asMember: 9.2 }],
    [
      'for a member in a sale',
      { IsShowMemberPrice: true, ...running },
      member,
      0,
      { price: 9.2, struck: 10 },
    ],
  ])('%s', (_, more, session, unit, expected) => {
    expect(shownPrice({ ...goods, ...more }, session, units[unit])).toMatchObject(expected)
  })
})

it('an addition shows in the lines that are new or have grown', () => {
  const line = (IdStr: string, Count: number) => ({ IdStr, Count }) as ProductCartLine
  const grown = grownLines([line('1', 2), line('2', 1)], [line('1', 2), line('2', 3), line('3', 1)])
  expect(grown.map(({ IdStr }) => IdStr)).toEqual(['2', '3'])
})
