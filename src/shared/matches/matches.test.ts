/*
 * Runs the rules for a product's matches against tables of cases: which type a list counts as,
 * when accessories are offered, and which price wins over the others.
 */
import { expect, test } from 'vitest'
import type { MatchProductItem, MatchType } from '@/platform/Product.ts'
import { takesAccessories, matchPrice, shownMatches } from './matches.ts'

/**
 * The cast hides the absent fields, so these items suit only code that reads nothing but
 * MatchType.
 */
const goods = (...types: MatchType[]) => types.map((MatchType) => ({ MatchType }) as MatchProductItem)

test.each([
  ['the last one decides on a page', goods(1, 0), 'detail', true, 0, 2],
  ['the first one decides in the popup', goods(1, 0), 'popup', true, 1, 2],
  ['accessories of goods that can’t be bought as usual', goods(1, 1), 'detail', false, 0, 0],
  ['what goes well with them stays', goods(0), 'detail', false, 0, 1],
  ['nothing', [], 'popup', true, 0, 0],
] as const)('%s', (_, list, place, allowance, type, count) => {
  // For goods(1, 0) a page takes the last entry's 0 and the popup the first one's 1; both keep two
  // items, since the type doesn't filter the list.
  const shown = shownMatches(list, { place, allowance })
  expect([shown.type, shown.goods.length]).toEqual([type, count])
})

test.each([
  [{}, true],
  [{ IsSalesPresell: true }, false],
  [{ IsAllowPriceName: true }, false],
  [{ IsOrder: false }, false],
])('accessories are offered with %o: %s', (product, isOffered) => {
  // Each row is laid over an orderable product, so one changed field is enough to refuse
  // accessories.
  expect(takesAccessories({ IdStr: '1', IsOrder: true, ...product })).toBe(isOffered)
})

const member = { IsMember: true, IsMemberCard: true, MemberPriceName: '会员价' }
test.each([
  ['a member’s price', { IsShowMemberPrice: true }, member, { price: 8, label: '会员价', struck: 10 }],
  ['no member', { IsShowMemberPrice: true }, { ...member, IsMember: false }, { price: 10 }],
  ['no member price', {}, member, { price: 10 }],
  [
    'on request',
    { IsAllowPriceName: true, PriceName: '面议', IsShowMemberPrice: true },
    member,
    { price: '面议' },
  ],
  [
    'a flash sale outweighs all others',
    { IsSalesPresell: true, PresellType: '3' as const, PresellPrice: 5, IsAllowPriceName: true },
    member,
    { price: 5, kind: '秒杀价' },
  ],
])('%s', (_, offer, session, price) => {
  // toEqual ignores undefined properties, so the expected prices can leave out the unit.
  expect(matchPrice({ OldOrderPrice: 10, MemberPrice: 8, ...offer }, session)).toEqual(price)
})
