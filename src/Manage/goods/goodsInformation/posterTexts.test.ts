/*
 * Checks the prices, sale type and end time in a seller's poster texts. Each case lays its changes
 * over the same product, and `toMatchObject` compares only the fields that the case names.
 */
import { expect, test } from 'vitest'
import type { SupplyProductDetail } from '@/platform/supplyGoods.ts'
import { posterTexts } from './posterTexts.ts'

/**
 * 120.6 is shown as ¥120.60; the name takes its place once `IsAllowSharePriceName` is true.
 */
const share = { SharePrice: 120.6, IsAllowSharePriceName: false, SharePriceName: '电询' }
const product = {
  Name: '窗帘',
  MarketPrice: 134,
  UnitName: '片',
  ShareProductData: share,
} as SupplyProductDetail
/**
 * The two times are written differently, yet both must be read as local time: the expected dates
 * are built with `new Date(2026, 11, …)`, where 11 is December.
 */
const sale = {
  IdStr: '1',
  PresellPrice: 99,
  UnitName0: '箱',
  StartTime: '2026-12-20 10:00:00',
  // Some services send fractions of a second.
  EndTime: '2026-12-31T22:00:00.1234567',
}

test.each([
  ['usual', {}, { pPrice: '¥134.00,¥120.60/片', PresellType: undefined }],
  ['on request', { ShareProductData: { ...share, IsAllowSharePriceName: true } }, { pPrice: '¥134.00,电询' }],
  [
    'in a flash sale',
    { SalePressll: sale, PromotionName: '秒杀' },
    { pPrice: '¥134.00,¥99.00/箱', PresellType: 3, isEnd: true, presellEndTime: new Date(2026, 11, 31, 22) },
  ],
  [
    'before a presale',
    { SalePressll: { ...sale, StateValue: '未开始' }, PromotionName: '预售' },
    { PresellType: 1, isEnd: false, presellEndTime: new Date(2026, 11, 20, 10) },
  ],
])("a seller's poster: %s", (_, changes, texts) => {
  const shows = { isShowPrice: true, isShowMarkPrice: true }
  expect(posterTexts({ ...product, ...changes }, '', shows)).toMatchObject(texts)
})
