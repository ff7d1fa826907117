/*
 * Tests what an order's page shows and sends: its sums and line texts, the fields still open to
 * change, the request that saves edits, and the merge of edits with a newer order. Two builders
 * make lines and orders from defaults and overrides. Both cast partial records, so a field left
 * out is undefined when the code reads it.
 */
import { expect, test } from 'vitest'
import type { CustomerInvoice } from '@/platform/CustomerInvoice.ts'
import type { OrderDetail, OrderLine } from '@/platform/order.ts'
import { countText, lineTexts, orderAmounts } from '@/shared/orders/detail/orderAmounts.ts'
import { merge } from '@/kit/form/merge.ts'
import { changeable, editsOf, isVarlen, orderShape, updateRequest } from './orderEdits.ts'

/**
 * The former price is OldPrice × Conversion: here 2 × 10 equals the Price of 20, so none is shown.
 * There is no IdStr by default, but lines whose changes are looked up or merged need one each.
 */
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
    PointDeductionPrice: undefined,
    LoadingFeePrice: 3,
    ProductDetailList: [line()],
    ...more,
  }) as OrderDetail

// The defaults come to 100.10 − 10 − 0.20 − 5 = 84.90. The loading fee of 3 stays out, since
// hasFee is false.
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
  // PointDeductionPrice is undefined here, yet its row appears as 0.00 because
  // IsShowPointDeduction is set.
  const ofPackage = [line(), line({ ActivityTpye: 4 })]
  expect(rows({ ProductDetailList: ofPackage, IsSpecial: true, IsShowPointDeduction: true })).toEqual([
    '总额：¥100.10',
    '活动优惠：-¥10.20',
    '积分抵扣：-¥0.00',
  ])
})

test('an approved price stands beside the sum, which holds the loading fee', () => {
  // 100.10 + 3 − 10.20 − 5 = 87.90: the NewSumPrice of 50 is given as the special price and leaves
  // the total alone.
  expect(orderAmounts(order({ IsSpecial: true, NewSumPrice: 50 }), true)).toMatchObject({
    total: '87.90',
    special: '50.00',
  })
})

// The last case guards decimal rounding: 1.005 is slightly less in binary, and toFixed(2) would
// give 1.00.
test.each<[string, Partial<OrderLine>, Partial<ReturnType<typeof lineTexts>>]>([
  ['the same price', {}, { price: '进货价:¥20.00/箱', formerPrice: '', tag: '满减', sum: 40 }],
  ['a former price', { OldPrice: 2.5 }, { formerPrice: '¥25.00/箱' }],
  ['a gift', { OldPrice: 2.5, IsGift: true }, { formerPrice: '', tag: '', note: '【赠品】' }],
  ['no unit', { UnitName: '', OldPrice: 3 }, { price: '进货价:¥20.00', formerPrice: '¥30.00' }],
  ['parts', { OrderCount: 1.005, MinUnitConversionText: '(10片)' }, { quantity: '数量:1.01箱(10片)' }],
])('a line: %s', (_, more, texts) => {
  expect(lineTexts(line(more))).toMatchObject(texts)
})

// Added as binary numbers, 0.1 and 0.2 would show as 0.30000000000000004.
test('gifts count, in decimals', () => {
  const lines = [line({ OrderCount: 0.1 }), line({ OrderCount: 0.2, IsGift: true })]
  expect(countText(lines)).toBe('共2种商品，数量:0.3')
})

test.each([
  [1, 1, 'remarks project invoice date address cancel'],
  [1, 2, 'remarks project invoice date address'],
  [2, 1, 'project invoice date address'],
  [4, 3, 'date address'],
  [5, 3, 'date'],
  [6, 3, ''],
  [7, 1, ''],
] as const)('what may be changed in state %s, payment state %s', (OrderState, PaymentState, parts) => {
  const can = changeable(order({ OrderState, PaymentState, IsCanUpdateDeliveryMethod: false }))
  // The names come in the order in which changeable returns them, so the expected words depend on
  // it. Delivery is absent as its flag is false throughout.
  expect(
    Object.keys(can)
      .filter((part) => can[part as keyof typeof can])
      .join(' '),
  ).toBe(parts)
})

/**
 * The lists are sent as JSON text and compared as such, so productId has to come first.
 */
const listOf = (field: string, ...lines: [productId: string, text: string][]) =>
  JSON.stringify(lines.map(([productId, text]) => ({ productId, [field]: text })))

test('what was not changed is sent as it came', () => {
  const lines = [
    line({ IdStr: '1', Remark: 'A', InlocationValue: 'L1' }),
    line({ IdStr: '2', Remark: 'B', ProductIdStr: 'P2' }),
    line({ IdStr: '3', Remark: 'C', ProductIdStr: 'P2' }),
    line({ IdStr: '4', ProductIdStr: 'P2', IsGift: true }),
  ]
  const placed = order({
    Remark: '先发窗帘',
    ReceiveTime: '0001-01-01 00:00:00',
    CustomerInvoice: { InvoiceIdStr: '77' } as OrderDetail['CustomerInvoice'],
    DeliveryMethodId: 5,
    DeliveryMethodIdStr: '5000000000000000001',
    ReceiveAddressDataList: [{ IdStr: 'A1' }] as OrderDetail['ReceiveAddressDataList'],
    ProductDetailList: lines,
  })
  const session = { dbkey: 'db', IsKovo: true }
  const edits = editsOf(placed)
  // Comparing entries fixes the order of the fields too. The address is unchanged, so its id stays
  // empty; the year 1 date becomes "", and the gift line is in neither list.
  expect(Object.entries(updateRequest('9', edits, placed, session))).toEqual([
    ['orderId', '9'],
    ['addressId', ''],
    ['remark', '先发窗帘'],
    ['ReceiveTime', ''],
    ['dbkey', 'db'],
    ['remarkList', listOf('remark', ['P1', 'A'], ['P2', 'B'], ['P2', 'C'])],
    ['OrderProjectName', ''],
    ['InlocationValueList', listOf('value', ['P1', 'L1'], ['P2', ''], ['P2', ''])],
    ['deliveryMethodId', '5000000000000000001'],
    ['InvoiceId', '77'],
  ])

  // The same address, which was corrected in the customer's own list.
  edits.address = { ...edits.address!, AdressText: '江晖路9号' }
  // editsOf copied each line, so these writes don't reach `lines` or `placed`. If they did, the
  // saved texts would change along and no line would count as changed.
  edits.lines[0]!.InlocationValue = ''
  edits.lines[2]!.Remark = 'C+'
  expect(updateRequest('9', edits, placed, session)).toMatchObject({
    addressId: 'A1',
    remarkList: listOf('remark', ['P1', 'A'], ['P2', 'B'], ['P2', 'C+']),
    InlocationValueList: listOf('value', ['P1', ''], ['P2', ''], ['P2', '']),
  })
  // With more lines than an address holds, those that were changed go alone.
  const many = Array.from({ length: 90 }, (_, at) =>
    line({ IdStr: `9${at}`, ProductIdStr: `P9${at}`, Remark: '轻放' }),
  )
  // Encoded, each added line takes about 100 characters in remarkList alone, so 90 of them exceed
  // the limit of 7500.
  const long = { ...edits, lines: [...edits.lines, ...many] }
  // The order must hold the added lines too: one without a saved counterpart has its remark
  // compared with "" and would count as changed.
  expect(
    updateRequest('9', long, order({ ...placed, ProductDetailList: [...lines, ...many] }), session),
  ).toMatchObject({
    // Two lines of one product are told apart by their order alone.
    remarkList: listOf('remark', ['P2', 'B'], ['P2', 'C+']),
    InlocationValueList: listOf('value', ['P1', '']),
  })
  // The lamp position was changed, but without IsKovo none are sent, and an empty list goes as ""
  // rather than "[]".
  expect(updateRequest('9', edits, placed, { ...session, IsKovo: false }).InlocationValueList).toBe('')
  // DeliveryMethodId decides whether there is a method: at 0 the id text "0" isn't sent.
  const bare = order({ CustomerInvoice: undefined, DeliveryMethodId: 0, DeliveryMethodIdStr: '0' })
  expect(updateRequest('9', editsOf(bare), bare, session)).toMatchObject({
    InvoiceId: 0,
    deliveryMethodId: '',
  })
})

test('an order that has moved on keeps what was typed, and what both changed is named', () => {
  const title = (InvoiceIdStr: string, CompanyName = '') => ({ InvoiceIdStr, CompanyName }) as CustomerInvoice
  const lines = [line({ IdStr: '1', Remark: 'A' }), line({ IdStr: '2', Remark: 'B', PName: '纱帘' })]
  const before = editsOf(order({ CustomerInvoice: title('1'), ProductDetailList: lines }))
  // The same title, as it stands in the customer's own list.
  const mine = { ...before, remark: '周五送', invoice: title('1', '晓芸家居') }
  // `mine` shares its lines array with `before` until it is replaced here; writing into the shared
  // lines would hide the changes from the merge.
  mine.lines = [
    { ...lines[0]!, Remark: 'A+' },
    { ...lines[1]!, Remark: 'B+' },
  ]
  const now = editsOf(
    order({
      Remark: '周三送',
      CustomerInvoice: title('2'),
      ProductDetailList: [{ ...lines[1]!, Remark: 'B!', OrderCount: 5 }, lines[0]!],
    }),
  )
  const { value, conflicts } = merge(orderShape, { before, mine, now })
  // Both sides changed the remark, so the customer's stays. The invoice has the same id in
  // `before` and `mine`, which is no change, so the newer title 2 wins.
  expect(value).toMatchObject({ remark: '周五送', invoice: title('2') })
  // Lines are matched by IdStr and follow the newer order: the second comes first, with its new
  // count of 5 and the customer's remark.
  expect(value.lines.map(({ Remark, OrderCount }) => [Remark, OrderCount])).toEqual([
    ['B+', 5],
    ['A+', 2],
  ])
  // "A+" is no conflict, since only the customer changed that line.
  expect(conflicts.map(({ row }) => row)).toEqual(['订单备注', '纱帘（商品备注）'])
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
  // The first case is the telling one: all other conditions hold there, so the side alone makes it
  // false.
  expect(isVarlen(placed, owner, 'Shop')).toBe(false)
})
