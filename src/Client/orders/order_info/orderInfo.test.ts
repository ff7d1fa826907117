import { expect, test } from 'vitest'
import type { CustomerInvoice } from '@/platform/CustomerInvoice.ts'
import type { OrderDetail, OrderLine } from '@/platform/order.ts'
import { countText, lineTexts, orderAmounts } from '@/shared/orders/detail/orderAmounts.ts'
import { bothChanged, carryOver, changeable, editsOf, isVarlen, updateRequest } from './orderEdits.ts'

const line = (more: Partial<OrderLine> = {}): OrderLine =>
  ({
    ProductIdStr: 'P1',
    OrderCount: 2,
    Price: 20,
    OldPrice: 2,
    Conversion: 10,
    UnitName: '箱',
    PoromtionRuleName: '满减',
    Remark: '',
    ...more,
  }) as OrderLine

const order = (more: Partial<OrderDetail> = {}): OrderDetail =>
  ({
    OldSumPrice: 100.1,
    NewSumPrice: 90.1,
    PrivilegePrice: 10,
    CouponPrice: 5,
    DistributionPrice: 0.2,
    PointDeductionPrice: null,
    LoadingFeePrice: 3,
    ProductDetailList: [line()],
    ...more,
  }) as OrderDetail

test.each<[string, Partial<OrderDetail>, string]>([
  ['after promotion and coupon', {}, '84.90'],
  ['with points', { PointDeductionPrice: 0.9, IsShowPointDeduction: true }, '84.00'],
  ['nothing left to pay costs a cent', { IsZeroOrder: true }, '0.01'],
])('what an order comes to: %s', (_, more, total) => {
  expect(orderAmounts(order(more), false).total).toBe(total)
})

test('the rows of the sum', () => {
  const rows = (more: Partial<OrderDetail>, hasFee = false) =>
    orderAmounts(order(more), hasFee).rows.map(({ name, sum }) => name + sum)
  expect(rows({}, true)).toEqual([
    '总额：¥100.10',
    '装车费：¥3.00',
    '活动优惠：-¥10.20',
    '优惠券抵扣：-¥5.00',
  ])
  const ofPackage = [line(), line({ ActivityTpye: 4 })]
  expect(rows({ ProductDetailList: ofPackage, IsSpecial: true, IsShowPointDeduction: true })).toEqual([
    '总额：¥100.10',
    '活动优惠：-¥10.20',
    '积分抵扣：-¥0.00',
  ])
})

test('an approved price stands beside the sum', () => {
  expect(orderAmounts(order({ IsSpecial: true, NewSumPrice: 50 }), false)).toMatchObject({
    total: '84.90',
    special: '50.00',
  })
})

test.each<[string, Partial<OrderLine>, Partial<ReturnType<typeof lineTexts>>]>([
  ['the same price', {}, { price: '进货价:¥20.00/箱', formerPrice: '', tag: '满减', sum: 40 }],
  ['a former price', { OldPrice: 2.5 }, { formerPrice: '¥25.00/箱' }],
  ['a gift', { OldPrice: 2.5, IsGift: true }, { formerPrice: '', tag: '', note: '【赠品】' }],
  ['no unit', { UnitName: '', OldPrice: 3 }, { price: '进货价:¥20.00', formerPrice: '¥30.00' }],
  ['parts', { OrderCount: 1.005, MinUnitConversionText: '(10片)' }, { quantity: '数量:1.01箱(10片)' }],
])('a line: %s', (_, more, texts) => {
  expect(lineTexts(line(more))).toMatchObject(texts)
})

test('gifts count, in decimals', () => {
  const lines = [line({ OrderCount: 0.1 }), line({ OrderCount: 0.2, IsGift: true })]
  expect(countText(lines)).toBe('共2种商品，数量:0.3')
})

test.each([
  [1, 1, 'remarks project invoice date address cancel'],
  [1, 2, 'remarks project invoice date address'],
  [2, 1, 'project invoice date address'],
  [3, 3, 'date address'],
  [6, 3, ''],
  [7, 1, ''],
] as const)('what may be changed in state %s, payment state %s', (OrderState, PaymentState, parts) => {
  const can = changeable(order({ OrderState, PaymentState, IsCanUpdateDeliveryMethod: false }))
  expect(
    Object.keys(can)
      .filter((part) => can[part as keyof typeof can])
      .join(' '),
  ).toBe(parts)
})

test('what was not changed is sent as it came', () => {
  const placed = order({
    Remark: '先发窗帘',
    ReceiveTime: '0001-01-01 00:00:00',
    CustomerInvoice: { InvoiceIdStr: '77' } as OrderDetail['CustomerInvoice'],
    DeliveryMethodId: 5,
    DeliveryMethodIdStr: '5000000000000000001',
    ProductDetailList: [line({ Remark: 'A', InlocationValue: 'L1' }), line({ IsGift: true })],
  })
  const session = { dbkey: 'db', IsKovo: false }
  const sent = updateRequest('9', '', editsOf(placed), session)
  expect(Object.entries(sent)).toEqual([
    ['orderId', '9'],
    ['addressId', ''],
    ['remark', '先发窗帘'],
    ['ReceiveTime', ''],
    ['dbkey', 'db'],
    ['remarkList', '[{"productId":"P1","remark":"A"}]'],
    ['OrderProjectName', ''],
    ['InlocationValueList', ''],
    ['deliveryMethodId', '5000000000000000001'],
    ['InvoiceId', '77'],
  ])
  expect(updateRequest('9', '', editsOf(placed), { ...session, IsKovo: true }).InlocationValueList).toBe(
    '[{"productId":"P1","value":"L1"}]',
  )
  const bare = editsOf(order({ CustomerInvoice: null, DeliveryMethodId: 0, DeliveryMethodIdStr: '0' }))
  expect(updateRequest('9', '', bare, session)).toMatchObject({ InvoiceId: 0, deliveryMethodId: '' })
})

test('what was typed stays on an order that has moved on, and nothing else does', () => {
  const lines = [line({ IdStr: '1', Remark: 'A' }), line({ IdStr: '2', Remark: 'B', OrderCount: 2 })]
  const before = editsOf(order({ Remark: '旧', OrderProjectName: '一期', ProductDetailList: lines }))
  const typed = { ...before, remark: '新', lines: [{ ...lines[0]!, Remark: 'A+' }, lines[1]!] }
  const now = editsOf(
    order({
      Remark: '旧',
      OrderProjectName: '二期',
      ProductDetailList: [line({ IdStr: '2', Remark: 'B!', OrderCount: 5 }), lines[0]!],
    }),
  )
  const kept = carryOver(typed, before, now)
  expect(kept).toMatchObject({ remark: '新', OrderProjectName: '二期' })
  expect(kept.lines.map(({ Remark, OrderCount }) => [Remark, OrderCount])).toEqual([
    ['B!', 5],
    ['A+', 2],
  ])
})

test('a title that was only read anew is no change, and what both changed is named', () => {
  const title = (InvoiceIdStr: string, InvoiceName = '') => ({ InvoiceIdStr, InvoiceName }) as CustomerInvoice
  const placed = (id: string, Remark: string) => editsOf(order({ Remark, CustomerInvoice: title(id) }))
  const before = placed('1', '')
  const typed = { ...before, invoice: title('1', '晓芸家居'), remark: '周五送' }
  expect(carryOver(typed, before, placed('2', '')).invoice).toEqual(title('2'))
  expect(bothChanged(typed, before, placed('2', ''))).toEqual([])
  expect(bothChanged(typed, before, placed('1', '周三送'))).toEqual(['订单备注'])
  expect(bothChanged(typed, before, placed('1', '周五送'))).toEqual([])
})

test.each([
  [true, true, '1001', true],
  [false, true, '1001', false],
  [true, false, '1001', false],
  [true, true, '1003', false],
])('a store in place of an address: %s, %s, owner %s', (power, isChanged, manufacturersId, is) => {
  const placed = { CreateParentOrderPowerVarlen: power, IsChangeOrder: isChanged }
  const owner = { manufacturersId, ParentmanufacturersId: '1001' }
  expect(isVarlen(placed, owner, 'Client')).toBe(is)
  expect(isVarlen(placed, owner, 'Shop')).toBe(false)
})
