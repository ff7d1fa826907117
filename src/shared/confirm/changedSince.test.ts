/*
 * Compares one placed order with several states of the screen, each row naming the fields that are
 * expected to be reported. Empty values come in unlike forms, such as null, a space or a date in
 * year 1, and are expected to count as equal.
 */
import { expect, test } from 'vitest'
import type { OrderDetail, OrderLine } from '@/platform/order.ts'
import { changedSince, type OrderOnScreen } from './changedSince.ts'

const line = (ProductIdStr: string, OrderCount: number, IsGift = false) =>
  ({ ProductIdStr, OrderCount, IsGift, Remark: '' }) as OrderLine
/**
 * P1 stands on two lines, 2 + 1 = 3, which matches the single "3.00" in goods; P9 is a gift and
 * has no entry there.
 */
const placed = {
  ReceiveAddressDataList: [{ IdStr: 'A1' }],
  Remark: null as unknown,
  ReceiveTime: '0001-01-01 00:00:00',
  DeliveryMethodId: 0,
  DeliveryMethodIdStr: '0',
  CustomerInvoice: null,
  ProductDetailList: [line('P1', 2), line('P1', 1), line('P9', 1, true)],
  NewSumPrice: 100,
} as OrderDetail
const goods = [{ pid: 'P1', buycount: '3.00' }]

test.each<[string, OrderOnScreen, string[]]>([
  ['what is not known', {}, []],
  [
    'the same',
    { addressId: 'A1', remark: ' ', date: '', invoice: null, deliveryId: '', goods, money: '100.00' },
    [],
  ],
  ['another address and remark', { addressId: 'A2', remark: '急' }, ['收货地址', '订单备注']],
  ['fewer goods', { goods: [{ pid: 'P1', buycount: 2 }], money: '70' }, ['商品数量', '应付金额']],
  ['other goods', { goods: [...goods, { pid: 'P2', buycount: 1 }] }, ['商品数量']],
  ['a remark of goods', { goods: [{ ...goods[0]!, remark: '轻放' }] }, ['商品备注']],
])('an order that was placed misses of the screen: %s', (_, screen, rows) => {
  expect(changedSince(placed, screen)).toEqual(rows)
})
