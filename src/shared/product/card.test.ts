/*
 * Checks in tables what a product card says and how its count reacts. The price, badge and member
 * rows lay a few fields over the base product from `goods`; the quantity rows share the limits 4
 * and 10.
 */
import { expect, test } from 'vitest'
import type { ProductListItem } from '@/platform/goods.ts'
import { cardBadge, cardPrice, memberPrice, soldShare } from './card.ts'
import { countStep } from './cardCount.ts'

const goods = (more: Partial<ProductListItem> = {}): ProductListItem => ({
  IdStr: '1',
  Name: '窗帘',
  OldOrderPrice: 86,
  UnitName: '片',
  ...more,
})
const sale = {
  IsSalesPresell: true,
  PresellPrice: 60,
  PromotionName: '秒杀',
  PresellStartTimeStr: '12月24日',
}

// A sale wins over a price on request: with both set, 60 per 箱 shows and not 面议.
test.each([
  ['the order price', {}, { price: 86, unit: '片' }],
  ['words on request', { IsAllowPriceName: true, PriceName: '面议' }, { price: '面议', unit: '片' }],
  [
    'a sale price, also for goods with a price on request',
    { ...sale, IsAllowPriceName: true, PriceName: '面议', PresellUnitName: '箱' },
    { price: 60, unit: '箱', kind: '(秒杀价)' },
  ],
])('a card shows %s', (_, more, price) => {
  expect(cardPrice(goods(more))).toEqual(price)
})

// Sold out is decided before the state, so 100 percent says 已售罄 although PresellState is 1. Types
// and specification counts come as text or number here, and both must count.
test.each([
  ['presale to come', { ...sale, PresellType: '1', PresellState: 0 }, true, '12月24日开售'],
  ['flash sale to come', { ...sale, PresellType: 3, PresellState: 0 }, true, '12月24日开抢'],
  ['sale running, in the cart', { ...sale, PresellState: 1, CartCount: 2 }, true, '抢购中'],
  ['sale running, sold out', { ...sale, PresellState: 1, SoldPercent: 100 }, true, '已售罄'],
  ['several specifications', { SpecCount: '5', CartCount: 3 }, true, '已选3种规格'],
  ['each specification a card', { SpecCount: 5, CartCount: 3 }, false, '已加入购物车'],
  ['one specification', { SpecCount: '1', CartCount: 3 }, true, '已加入购物车'],
  ['not in the cart', { SpecCount: 5, CartCount: 0 }, true, undefined],
] as const)('a badge says how it stands: %s', (_, more, showsSpecs, text) => {
  expect(cardBadge(goods(more), showsSpecs)?.text).toBe(text)
})

const priced = { IsShowMemberPrice: true, MemberPrice: 70 }
// A price on request hides only the offer to others; a member would still get the price, with
// showsName false.
test.each([
  ['a member', priced, true, true, { for: 'member', price: 70, showsName: true }],
  ['anyone else', priced, false, true, { for: 'others', price: 70 }],
  ['nobody without member cards', priced, true, false, undefined],
  ['nobody in a sale', { ...priced, ...sale }, true, true, undefined],
  ['nobody while the price is on request', { ...priced, IsAllowPriceName: true }, false, true, undefined],
] as const)('a member price shows to %s', (_, more, IsMember, IsMemberCard, shown) => {
  expect(memberPrice(goods(more), { IsMember, IsMemberCard })).toEqual(shown)
})

// 11 after 10 falls back to 10, which is no change and isn't saved; 50 after 4 also becomes 10,
// but is saved. Below 4 the larger number stays: 3 after 2 shows 3, 3 after 4 shows 4.
test.each([
  ['within the limits', 4, 3, { shown: 4, saves: true }],
  ['above the most', 11, 10, { shown: 10, saves: false, message: '数量不能超过限订量:10' }],
  ['typed far above the most', 50, 4, { shown: 10, saves: true, message: '数量不能超过限订量:10' }],
  ['on the way up to the least', 3, 2, { shown: 3, saves: false, message: '数量不能小于起订量:4' }],
  ['below the least', 3, 4, { shown: 4, saves: false, message: '数量不能小于起订量:4' }],
  ['nothing', 0, 4, { shown: 4, saves: false, message: '数量不能小于0' }],
])('a quantity on a card: %s', (_, wanted, former, step) => {
  expect(countStep(wanted, former, { MinOrderCount: 4, MaxOrderCount: 10 })).toEqual(step)
})

// Rounding to the nearest would turn 99.6 into 100 and announce it as sold out.
test('only what is sold out is shown as such', () => {
  expect([0, 99.6, 100].map((SoldPercent) => soldShare({ SoldPercent }))).toEqual([0, 99, 100])
})
