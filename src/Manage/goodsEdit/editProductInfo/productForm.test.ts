/*
 * Checks which products are refused and with what message, first without a stored record and then
 * against one, and what is kept of a typed ratio.
 */
import { expect, it } from 'vitest'
import { newProduct, productRefusal, ratioText } from './productForm.ts'

/**
 * Passes as it stands, so a refusal in a case comes from that case's changes alone. The empty cost
 * price isn't refused.
 */
const complete = {
  ...newProduct(),
  Name: '窗帘',
  CategoryId: '1',
  UnitId: '2',
  UnitName: '片',
  MarketPrice: '9.5',
}

// The formula's numbers count only in mode 1, where both must be above 0; in mode 2 a profit of 0
// passes.
it.each([
  ['complete', {}, undefined],
  ['without a unit', { UnitId: '' }, '请选择计量单位'],
  ['without a price', { MarketPrice: '' }, '请输入市场价'],
  ['with a price that is none', { MarketPrice: '9.999' }, '市场价格式不正确'],
  ['with a formula of its own', { MarketPriceCalType: 1, PriceProfit: '1.2', PriceMultiple: '2' }, undefined],
  [
    'with an empty multiple',
    { MarketPriceCalType: 1, PriceProfit: '1.2', PriceMultiple: '' },
    '自定义公式不可为空/0，请重新输入',
  ],
  ['with the numbers of a formula that isn’t in use', { MarketPriceCalType: 2, PriceProfit: '0' }, undefined],
  [
    'with a larger unit that holds nothing',
    { LargerUnits: [{ Id: '3', Name: '箱', Ratio: '0', IsOrder: true }] },
    '请填写1箱等于多少片',
  ],
] as const)('a product %s', (_, changes, refusal) => {
  expect(productRefusal({ ...complete, ...changes } as typeof complete)).toBe(refusal)
})

it('leaves what is stored as it is, however exact, or missing', () => {
  const box = { Id: '3', Name: '箱', Ratio: '', IsOrder: true }
  // Category, unit, price and ratio are empty in the stored record too, so a new name is accepted.
  const bare = { ...complete, CategoryId: '', UnitId: '', MarketPrice: '', LargerUnits: [box] }
  expect(productRefusal({ ...bare, Name: '窗纱' }, bare)).toBeUndefined()
  // Here the stored record has a category, so emptying it is refused.
  expect(productRefusal({ ...complete, CategoryId: '' }, complete)).toBe('请选择商品类别')
  const level = { Id: '7301', LevelName: '金牌客户', OrderPrice: '7.125' }
  const stored = { ...complete, MarketPrice: '9.999', CostPrice: '5.3333', LevelPrices: [level] }
  expect(productRefusal({ ...stored, Name: '窗纱' }, stored)).toBeUndefined()
  // 7.125 passed because it was stored like that; 7.126 is new and has too many decimals.
  const changed = { ...stored, LevelPrices: [{ ...level, OrderPrice: '7.126' }] }
  expect(productRefusal(changed, stored)).toBe('金牌客户的价格格式不正确')
})

it.each([
  ['1234', '123', '123'],
  ['12.345', '', '12.34'],
  ['1.', '1', '1.'],
  ['a1', '1', '1'],
  ['', '1', ''],
  // A stored ratio may have more digits than can be typed.
  ['1000.12', '1000.125', '1000.12'],
  ['1000.126', '1000.12', '1000.12'],
  ['5', '1000.12', '5'],
])('typed as a ratio, %s in place of %s is %s', (typed, former, kept) => {
  expect(ratioText(typed, former)).toBe(kept)
})
