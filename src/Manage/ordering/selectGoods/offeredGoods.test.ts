/*
 * Checks which goods can be added to an order, and at what price, when presales and flash sales
 * interfere with the usual rules.
 */
import { expect, test } from 'vitest'
import { lineOfRow, rowRefusal } from './offeredGoods.ts'

const goods = { IdStr: '1', Name: '窗帘', OldOrderPrice: 86, MemberPrice: 70, IsShowMemberPrice: true }
const sale = { IsSalesPresell: true, PresellPrice: 60, PresellType: 1, PresellState: 1 } as const
const guest = { IsMember: false, IsMemberCard: true, MemberPriceName: '' }

// The second row shows that a presale overrides a price on request, the third that it is refused
// before it starts.
test.each([
  ['a price on request', { IsAllowPriceName: true }, '价格面议'],
  ['a presale, whose price is the same for all', { ...sale, IsAllowPriceName: true }, undefined],
  ['a presale ahead', { ...sale, PresellState: 0 }, '活动还未开始'],
  ['what is sold out', { ...sale, SoldPercent: 100 }, '已售罄'],
] as const)('goods are added to an order or not: %s', (_, more, refusal) => {
  expect(rowRefusal({ ...goods, ...more })).toBe(refusal)
})

// Unlike that presale, a flash sale ahead isn't refused: it costs the usual 86, or 70 for a
// member, and 60 once it runs.
test.each([
  ['running', 1, true, 60],
  ['ahead', 0, false, 86],
  ['ahead, for a member', 0, true, 70],
] as const)('a flash sale has the price of the day: %s', (_, PresellState, IsMember, price) => {
  const row = { ...goods, ...sale, PresellType: 3, PresellState } as const
  expect(rowRefusal(row)).toBeUndefined()
  expect(lineOfRow(row, { ...guest, IsMember }).Price).toBe(price)
})
