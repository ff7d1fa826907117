/*
 * Checks the promotion, price and time that goods get on a poster: the share price, words in its
 * place, or the price of a flash sale or presale. Each case changes the same row and compares just
 * the fields it names.
 */
import { expect, test } from 'vitest'
import type { SupplyProductListItem } from '@/platform/supplyGoods.ts'
import { posterItem } from './posterGoods.ts'

const row: SupplyProductListItem = {
  IdStr: '1',
  Name: '窗帘',
  ModelNum: 'A1',
  MarketPrice: 134,
  PromotionName: '满减',
  ShareProductData: { SharePrice: 120.6, IsAllowSharePriceName: false, SharePriceName: '电询' },
  RecordCount: 1,
}
/**
 * The two times are written differently on purpose of the check: with a space or a "T", both must
 * come out as "2026-12-20 10:00" does, without seconds.
 */
const sale = {
  State: 1,
  Type: 3,
  StartTime: '2026-12-20 10:00:00',
  EndTime: '2026-12-31T22:00:00',
  PresellPrice: 99,
}

// With State 0 the sale's price of 99 is ignored, and the row's own promotion and share price
// stay.
test.each([
  ['as it is', {}, { PromotionName: '满减', price: '￥120.60' }],
  [
    'on request',
    { ShareProductData: { ...row.ShareProductData!, IsAllowSharePriceName: true } },
    { price: '电询' },
  ],
  [
    'in a flash sale',
    { SalePressll: sale },
    { PromotionName: '秒杀', price: '秒杀价：￥99.00', time: '2026-12-20 10:00 - 2026-12-31 22:00' },
  ],
  [
    'in a presale',
    { SalePressll: { ...sale, Type: 1 } },
    { PromotionName: '预售', price: '预售价：￥99.00' },
  ],
  ['before its sale', { SalePressll: { ...sale, State: 0 } }, { PromotionName: '满减', price: '￥120.60' }],
])('goods on a poster: %s', (_, changes, item) => {
  expect(posterItem({ ...row, ...changes })).toMatchObject(item)
})
