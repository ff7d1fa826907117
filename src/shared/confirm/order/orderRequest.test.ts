/*
 * Checks what is sent when an order is placed, how the reply is read, and what is decided around
 * it: the first promotion that lacks gifts and the delivery method chosen at the start. One order
 * and one sender serve as the base, and cases override single fields of them.
 */
import { expect, test } from 'vitest'
import type { DeliveryMethod, PointDeduction } from '@/platform/confirmation.ts'
import type { CustomerInvoice } from '@/platform/CustomerInvoice.ts'
import { firstDelivery } from './firstDelivery.ts'
import { isDistributionClosed, missingGift, orderRequest, readPlaced } from './orderRequest.ts'

const order = {
  orderId: '9',
  addressId: 'A1',
  buyCart: [{ pid: 'P1', buycount: '2' }],
  gifts: [],
  remark: '',
  date: '',
  projectName: 'A&B',
  couponId: '0',
  pointDeduction: null,
  deliveryId: '',
  invoice: null,
  pointType: 1 as const,
  pointValue: '0',
}
const sender = {
  customerId: 'C1',
  manufacturersId: 'M1',
  dbkey: 'db',
  SystemUserId: 'S1',
  LogingType: 2 as const,
  IsOrderCertification: true,
}

test('an order as it is sent', () => {
  const inApp = orderRequest(order, sender, { inApp: true, version: '1.2' })
  // Joining the keys pins their order as well as their names, which toMatchObject wouldn't do.
  expect(Object.keys(inApp).join()).toBe(
    'cid,remark,recedate,ManufacturersId,addressid,dbkey,orderId,buypid,OrderProjectName,orderSource,sysUserId,userType,giftData,couPonid,version,IsSeachNoStartSalesPresell,deliveryMethodId,deductionValue,InvoiceId',
  )
  expect(inApp).toMatchObject({
    buypid: '[{"pid":"P1","buycount":"2"}]',
    OrderProjectName: 'A&B',
    orderSource: 3,
    version: '1.2',
    giftData: '',
    deductionValue: 0,
    InvoiceId: 0,
  })
  // Outside the app the source is another number and the version is empty. Without
  // IsOrderCertification the project name is left out, although the order has one.
  const inBrowser = orderRequest(
    {
      ...order,
      pointDeduction: { DeductionValue: 30 } as PointDeduction,
      invoice: { InvoiceIdStr: 'I1' } as CustomerInvoice,
    },
    { ...sender, IsOrderCertification: false },
    { inApp: false, version: '1.2' },
  )
  expect(inBrowser).toMatchObject({ orderSource: 10, version: '', deductionValue: 30, InvoiceId: 'I1' })
  expect(inBrowser.OrderProjectName).toBe('')
})

test('what the reply says', () => {
  const read = (Result: boolean, Message: string) => readPlaced({ Result, Message })
  expect(read(true, 'NO1,9,12.50,True')).toEqual({ orderNo: 'NO1', orderId: '9', money: '12.50' })
  expect(read(true, 'NO1')).toBeUndefined()
  // A refusal may contain a comma too, so the message is read as an order only if Result is true.
  expect(read(false, '库存不足,请重选')).toBeUndefined()
  // The code may come as a number or as text, or be missing.
  expect([10000, '10003', '10004', undefined].map(isDistributionClosed)).toEqual([true, true, false, false])
})

test('names the first promotion without gifts', () => {
  const checks = [true, false, false].map((isSelect, index) => ({
    PName: `活动${index}`,
    promotionId: '',
    isSelect,
  }))
  // Two promotions lack gifts, 活动1 and 活动2, but only the first is named.
  expect(missingGift(checks)).toBe('请选择  活动1 赠品')
  expect(missingGift(checks.slice(0, 1))).toBeUndefined()
})

// Of the defaults b and c, customers get b and staff c. A former choice outranks them for both; if
// it is no longer in the list, nothing is chosen, and the default b isn't used instead.
test.for<[string, string, string, string]>([
  ['b c', '', 'b', 'c'],
  ['b c', 'a', 'a', 'a'],
  ['b', 'gone', '', ''],
  ['', '', '', ''],
])('delivery with defaults "%s" after "%s" is "%s", for staff "%s"', ([defaults, last, id, staffs]) => {
  const reply: DeliveryMethod = {
    AllowDeliveryMethod: true,
    DeliveryMethodList: ['a', 'b', 'c'].map((IdStr) => ({
      IdStr,
      Name: IdStr,
      IsDefault: defaults.includes(IdStr),
    })),
  }
  expect([firstDelivery(reply, last), firstDelivery(reply, last, true)]).toEqual([id, staffs])
})
