import type { OrderDetail, OrderStateCode } from '../../src/platform/order.ts'
import type { PaymentTypeCode } from '../../src/platform/payment.ts'
import type { Address } from './customers.ts'

export interface Order {
  id: string
  no: string
  customer: string
  manufacturer: string
  state: OrderStateCode
  createdAt: number
  /** Until when it is to be paid; 0 without a deadline. */
  payBy: number
  lines: OrderedLine[]
  sums: OrderSums
  /** Approved by the seller, in place of the usual sum. */
  specialPrice?: number
  isChanged: boolean
  /** The coupon that the customer held, or "". */
  coupon: string
  pointsSpent: number
  address: Address
  remark: string
  /** "2026-01-31", or "". */
  receiveOn: string
  project: string
  invoice: string
  deliveryMethod: string
  source: 3 | 10
  /** Where a transferred order goes. */
  store?: OrderDetail['VarlenShopAddressInfo']
  log: { at: number; title: string; text: string; who: string }[]
}

export interface OrderSums {
  oldSum: number
  discount: number
  coupon: number
  distribution: number
  points: number
  loadingFee: number
  total: number
  isZero: boolean
}

export interface OrderedLine {
  id: string
  product: string
  unit: string
  /** In that unit, and in base units. */
  count: number
  baseCount: number
  /** Of one of that unit. */
  price: number
  oldPrice: number
  isGift: boolean
  ruleName: string
  customSpecs: string
  remark: string
  inlocation: string
  package: string
  isPresell: boolean
  /** What the line costs after its part of what came off the order. */
  amount: number
}

/** Money of a customer that moved. */
export interface Payment {
  id: string
  no: string
  /** The payment id that it was sent with; "" when the platform made it by itself. */
  sentAs: string
  customer: string
  /** "" when it belongs to none. */
  order: string
  /** 1 and 2 top-ups, 3 order, 4 other payment, 5 rebate, 6 refund. */
  kind: 1 | 2 | 3 | 4 | 5 | 6
  type: PaymentTypeCode
  deposit: string
  money: number
  at: number
  /** 1 to be confirmed, 2 received, 3 cancelled, 4 void. */
  state: 1 | 2 | 3 | 4
  remark: string
}

/** An order as the sample data writes it down; the shop's own rules give it its prices. */
export interface WrittenOrder {
  id: string
  customer: string
  state: OrderStateCode
  hoursAgo: number
  /** "上门前打电话" and its like. */
  remark?: string
  /** Part of the sum that has been paid. */
  paid?: number
  /** Minutes left to pay. */
  payWithin?: number
  specialPrice?: number
  isChanged?: boolean
  source?: 10
  goods: [product: string, count: number, unit?: string, customSpecs?: string][]
}

export const sampleOrders: WrittenOrder[] = [
  {
    id: '9001001',
    customer: 'C2001',
    state: 1,
    hoursAgo: 23.4,
    payWithin: 35,
    goods: [
      ['1000201', 6],
      ['1004601', 4],
      ['1001201', 10],
    ],
  },
  {
    id: '9001002',
    customer: 'C2001',
    state: 1,
    hoursAgo: 30,
    paid: 0.4,
    remark: '两批发货也可以，先发窗帘。',
    goods: [
      ['1002101', 3],
      ['1002201', 2],
    ],
  },
  { id: '9001003', customer: 'C2001', state: 1, hoursAgo: 52, source: 10, goods: [['1003503', 2]] },
  {
    id: '9001004',
    customer: 'C2001',
    state: 2,
    hoursAgo: 76,
    paid: 1,
    goods: [
      ['1000104', 2, '', '100012-10001204-10001902'],
      ['1000501', 10],
    ],
  },
  {
    id: '9001005',
    customer: 'C2001',
    state: 3,
    hoursAgo: 120,
    paid: 1,
    specialPrice: 1500,
    goods: [
      ['1007101', 8],
      ['1007201', 24],
    ],
  },
  {
    id: '9001006',
    customer: 'C2001',
    state: 4,
    hoursAgo: 190,
    paid: 1,
    remark: '请和上一单一起发。',
    goods: [
      ['1003801', 30],
      ['1003901', 20],
      ['1004001', 6],
      ['1005101', 12],
      ['1005301', 4],
    ],
  },
  {
    id: '9001007',
    customer: 'C2001',
    state: 5,
    hoursAgo: 260,
    paid: 1,
    goods: [
      ['1000101', 2, '1000182'],
      ['1001001', 6, '1001082'],
    ],
  },
  {
    id: '9001008',
    customer: 'C2001',
    state: 5,
    hoursAgo: 300,
    paid: 1,
    isChanged: true,
    goods: [['1002401', 3]],
  },
  {
    id: '9001009',
    customer: 'C2001',
    state: 6,
    hoursAgo: 800,
    paid: 1,
    goods: [
      ['1002901', 6],
      ['1003001', 20],
      ['1005701', 10],
    ],
  },
  { id: '9001010', customer: 'C2001', state: 6, hoursAgo: 1500, paid: 1, goods: [['1007401', 2]] },
  {
    id: '9001011',
    customer: 'C2001',
    state: 7,
    hoursAgo: 1600,
    goods: [
      ['1004701', 1],
      ['1004501', 4],
    ],
  },
  { id: '9002001', customer: 'C2002', state: 6, hoursAgo: 400, paid: 1, goods: [['1000201', 20]] },
  {
    id: '9003001',
    customer: 'C2003',
    state: 1,
    hoursAgo: 3,
    payWithin: 21 * 60,
    goods: [
      ['1000101', 8],
      ['1000501', 6],
    ],
  },
  { id: '9004001', customer: 'C2004', state: 1, hoursAgo: 2, payWithin: 22 * 60, goods: [['2000101', 2]] },
  {
    id: '9004002',
    customer: 'C2004',
    state: 5,
    hoursAgo: 90,
    paid: 1,
    goods: [
      ['2002101', 1],
      ['2002401', 2],
    ],
  },
]

export interface WrittenPayment {
  customer: string
  kind: Payment['kind']
  type: PaymentTypeCode
  money: number
  daysAgo: number
  state?: Payment['state']
  remark?: string
}

/** Money that moved without an order. */
export const samplePayments: WrittenPayment[] = [
  { customer: 'C2001', kind: 1, type: 1, money: 50000, daysAgo: 95, remark: '春季备货款' },
  { customer: 'C2001', kind: 1, type: 1, money: 20000, daysAgo: 12 },
  { customer: 'C2001', kind: 1, type: 1, money: 8000, daysAgo: 0.2, state: 1, remark: '对公转账，请查收' },
  { customer: 'C2001', kind: 2, type: 1, money: 1200, daysAgo: 40, remark: '展会补贴' },
  { customer: 'C2001', kind: 5, type: 2, money: 860.5, daysAgo: 31, remark: '三季度返点' },
  { customer: 'C2001', kind: 6, type: 2, money: 118, daysAgo: 20, remark: '一片窗帘有色差，退款' },
  { customer: 'C2001', kind: 4, type: 2, money: 60, daysAgo: 33, remark: '样布工本费' },
  { customer: 'C2001', kind: 1, type: 1, money: 3000, daysAgo: 60, state: 3, remark: '重复提交，已取消' },
]
