/*
 * Checks the delivery helpers on partial records that are cast to the platform's types, so a case
 * has only the fields it names and the rest are undefined.
 */
import { expect, it, test } from 'vitest'
import type { OutboundRecord, PendingOutboundLine } from '@/platform/delivery.ts'
import { deliveryFacts, deliveryOffer, pendingCount, pendingTotal, pendingVolume } from './outbound.ts'

const line = (values: Partial<PendingOutboundLine>) => values as PendingOutboundLine

it('counts exactly what still waits to leave', () => {
  // Plain floating-point subtraction gives 2.1999999999999997 here, so the exact `toBe` holds only
  // with decimal arithmetic.
  expect(pendingCount(line({ OrderCount: 3.3, OutputCount: 1.1 }))).toBe(2.2)
  const packed = line({ OrderCount: 10, OutputCount: 4, MinVolme: 2500, IsAllowPack: true })
  // Six of ten still wait: 6 × 2500 / 1,000,000 = 0.015.
  expect(pendingVolume(packed)).toBe(0.015)
  // A line that isn't handled by volume takes room all the same.
  const other = { ...packed, IsAllowPack: false }
  expect(pendingTotal([packed, other])).toBe('体积合计:0.03(m³)')
  // One line handled by volume is enough to show the total; without one the text is empty,
  // whatever the volumes.
  expect(pendingTotal([other])).toBe('')
})

test.each([
  ['待收货', true, { action: '确认收货', isTracked: true }],
  ['待收货', false, { action: '确认收货', isTracked: true }],
  ['已收货', true, { action: '查看收货信息', isTracked: false }],
  ['已收货', false, { isTracked: true }],
  ['待发货', true, { isTracked: false }],
  ['', true, { isTracked: false }],
])('a delivery "%s" (receipts kept: %s) offers %o', (LogisticsState, keepsReceipts, offer) => {
  expect(deliveryOffer({ LogisticsState }, keepsReceipts)).toEqual(offer)
})

it('says only what is known of a delivery', () => {
  const record = { OutputNo: 'CK1', OutputTime: '2026-01-31', LogisticsCompanyName: '', LogisticsNo: 'SC7' }
  const names = (more: Partial<OutboundRecord>) =>
    deliveryFacts({ ...record, ...more } as OutboundRecord).map(([name, value]) => name + value)
  // The year-1 time counts as not sent, so its row drops out like the one with the empty company
  // name.
  expect(names({ ShipmentsTime: '0001-01-01T00:00:00' })).toEqual([
    '出库编码：CK1',
    '出库日期：2026-01-31',
    '物流单号：SC7',
  ])
  // As plain floats, 0.1 × 3 would read 0.30000000000000004.
  const Product_logistics_midList = [{ ProductVolume: 0.1, OutputCount: 3 }] as never
  expect(names({ IsAllowPack: true, Product_logistics_midList })).toContain('体积合计：0.3m³')
})
