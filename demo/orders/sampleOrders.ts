/*
 * Fills the sample state with orders and the payments that belong to them. Written orders are
 * priced by the same billing as real ones and placed in time relative to the start of the state,
 * so they keep their age whenever the sample is started. The order of the steps matters: orders
 * come first, then their payments, then the opening balances, which are derived from all payments
 * so far, and the points last. A written order with unknown goods or a customer without an address
 * stops the start with an error.
 */
import Big from 'big.js'
import { OrderStage, type OrderStateCode } from '../../src/platform/order.ts'
import { basketLine } from '../cart/basket.ts'
import { billFor } from '../cart/confirming.ts'
import { customerOf, depositSum } from '../customers/customer.ts'
import { depositMoved, type Payment } from '../pay/payment.ts'
import { samplePayments } from '../pay/samplePayments.ts'
import { keepSamplePoints } from '../points/samplePoints.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'
import { supplierOrders } from '../suppliers/sampleBuyers.ts'
import { atWork } from '../workingHours.ts'
import { totalOf } from './books.ts'
import { manyOrders } from './manyOrders.ts'
import type { Order } from './order.ts'
import { storeWith } from './stores.ts'
import { newOrder } from './submitting.ts'

/** An order as the sample data writes it down; the shop's own rules give it its prices. */
export interface WrittenOrder {
  id: string
  customer: string
  state: OrderStateCode
  /**
   * Counted back from `state.startedAt`, and then moved by `atWork`.
   */
  hoursAgo: number
  /** "上门前打电话" and its like. */
  remark?: string
  /** Part of the sum that has been paid. */
  paid?: number
  /** Minutes left to pay. */
  payWithin?: number
  /**
   * Copied onto the order as it is. The bill is still worked out from the goods.
   */
  specialPrice?: number
  /** Who of the staff delivers it. */
  deliverer?: string
  /**
   * Such an order is also given a store.
   */
  isChanged?: boolean
  source?: 10
  /**
   * Places are fixed, so an order with custom specs but no unit of its own writes an empty string
   * for the unit.
   */
  goods: [product: string, count: number, unit?: string, customSpecs?: string][]
}

/**
 * Without `paid` nothing has been paid, and without `payWithin` there is no deadline. Where a
 * deadline is given, it lies about a day after the order: 3 hours ago plus 21 hours left.
 * `purchase.test.ts` relies on 9001009 and 9001010, so their ids and goods can't change freely.
 */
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
  {
    id: '9003002',
    customer: 'C2003',
    state: 1,
    hoursAgo: 26,
    goods: [
      ['1002901', 4],
      ['1005701', 6],
    ],
  },
  {
    id: '9005001',
    customer: 'C2103',
    state: 2,
    hoursAgo: 20,
    paid: 1,
    goods: [
      ['1000201', 4],
      ['1001201', 6],
    ],
  },
  {
    id: '9006001',
    customer: 'C2105',
    state: 1,
    hoursAgo: 31,
    paid: 0.5,
    goods: [
      ['1000201', 8],
      ['1003901', 12],
    ],
  },
  { id: '9006002', customer: 'C2104', state: 3, hoursAgo: 70, paid: 1, goods: [['1002101', 2]] },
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
  { id: '9004003', customer: 'C2004', state: 4, hoursAgo: 50, paid: 1, goods: [['2000101', 4]] },
  { id: '9004004', customer: 'C2004', state: 4, hoursAgo: 58, paid: 1, goods: [['2002101', 3]] },
  { id: '9004005', customer: 'C2004', state: 5, hoursAgo: 70, paid: 1, goods: [['2002401', 6]] },
  { id: '9004006', customer: 'C2004', state: 5, hoursAgo: 84, paid: 1, goods: [['2000101', 1]] },
  ...supplierOrders,
]

const hour = 3_600_000

/**
 * In the order in which they happen. The step at index 0 leads to state 2, the one at index 4 to
 * state 6.
 */
const steps = ['订单审核通过', '财务审核通过', '商品已出库', '已发货', '已收货']

/** Gives the written orders their prices and payments, as if they had been placed. */
export function keepSampleBooks(state: State): void {
  // The payments of an order are looked up by its id, so the order goes into the state before its
  // payment does.
  for (const written of [...sampleOrders, ...manyOrders(state)]) {
    const order = placed(state, written)
    state.orders.push(order)
    if (!written.paid) continue
    // Rounded half up to the cent: half of 100.01 is 50.005 and becomes 50.01.
    const money = Big(totalOf(order)).times(written.paid).round(2, Big.roundHalfUp).toNumber()
    const at = order.createdAt + hour / 2
    // Customers with money in their deposits pay from them, the others by type 3, which leaves the
    // deposit of the payment empty.
    const hasDeposit = depositSum(customerOf(state, order.customer).deposits) > 0
    const type = hasDeposit ? 2 : 3
    pay(state, order.id, { customer: order.customer, order: order.id, kind: 3, type, money, at })
  }
  samplePayments.forEach(({ daysAgo, ...payment }, index) =>
    pay(state, String(8000 + index), { ...payment, at: atWork(state.startedAt - daysAgo * 24 * hour) }),
  )
  // Must come after all other payments. One added later would no longer be covered by the opening
  // balance.
  openDeposits(state)
  keepSamplePoints(state)
}

/** What was there before the first payment that is written down. */
function openDeposits(state: State) {
  // One day before the earliest payment, so the opening entry precedes every movement. It is
  // worked out once, before the entries below are added.
  const at = Math.min(...state.payments.map((one) => one.at)) - 24 * hour
  for (const { Id: customer, deposits } of state.customers.values()) {
    for (const { id: deposit, balance } of deposits) {
      // The balances in the sample are those after all payments, so the opening sum is calculated
      // backwards. With a balance of 1000 and movements of -300, it has to be 1300.
      const money = Big(balance)
        .minus(depositMoved(state, customer, deposit))
        .toNumber()
      // A deposit that its movements explain completely gets no entry.
      if (money)
        pay(state, `${customer.slice(1)}${deposit}`, {
          customer,
          deposit,
          kind: 2,
          type: 2,
          money,
          at,
          remark: '期初余额',
        })
    }
  }
}

/**
 * These five fields have no default in `pay`; whatever else is given replaces one.
 */
type Paid = Pick<Payment, 'customer' | 'kind' | 'type' | 'money' | 'at'> & Partial<Payment>

/**
 * Records the payment only and leaves the deposit's balance alone. The number is made of the last
 * ten characters of the seed, filled up with zeros: '9001002' gives SK0009001002. The given fields
 * are spread last and so win over the defaults, among them the customer's first deposit.
 */
function pay(state: State, seed: string, payment: Paid) {
  state.payments.push({
    id: freshId(),
    no: `SK${seed.slice(-10).padStart(10, '0')}`,
    sentAs: '',
    order: '',
    deposit:
      payment.type === 3 && payment.order ? '' : (customerOf(state, payment.customer).deposits[0]?.id ?? ''),
    state: 2,
    remark: '',
    ...payment,
  })
}

function placed(state: State, written: WrittenOrder): Order {
  const customer = customerOf(state, written.customer)
  const address = customer.addresses[0]
  if (!address) throw new Error(`Nobody to order ${written.id}`)
  // Goods that can't be found raise an error instead of being skipped, so a mistyped product id
  // shows up at once.
  const lines = written.goods.map(([product, count, unit, customSpecs]) => {
    const line = basketLine({ product, count, unit, customSpecs })
    if (!line) throw new Error(`Order ${written.id} has goods that don't exist: ${product}`)
    return line
  })
  // Kept beside `createdAt` because the later steps are counted from the unshifted time, and each
  // is moved by `atWork` on its own.
  const placedAt = state.startedAt - written.hoursAgo * hour
  const createdAt = atWork(placedAt)
  // What was ordered today has gone its way more quickly.
  const pause = Math.min(5, written.hoursAgo / written.state) * hour
  // `newOrder` supplies lines, sums and defaults, and the fields after it override them. The log
  // begins with the submission. A void order adds only its cancellation; any other adds one step
  // fewer than its state number, so state 4 ends with the third step. The customer confirms the
  // receipt, and staff do the earlier steps.
  return {
    ...newOrder(written.id, customer.Id, customer.CompanyId, createdAt, billFor(state, customer, lines)),
    state: written.state,
    payBy: written.payWithin ? state.startedAt + written.payWithin * 60_000 : 0,
    specialPrice: written.specialPrice,
    isChanged: written.isChanged ?? false,
    store: written.isChanged ? storeWith('5502', '5513') : undefined,
    desk: written.deliverer ? { deliverer: written.deliverer } : undefined,
    address: { ...address },
    remark: written.remark ?? '',
    deliveryMethod: customer.CompanyId === '1001' ? '5401' : '',
    source: written.source ?? 3,
    log: [
      { at: createdAt, title: '提交订单', text: '订单已提交', who: customer.CustomerName },
      ...(written.state === OrderStage.void
        ? [
            {
              at: atWork(placedAt + hour),
              title: '订单作废',
              text: '客户取消了订单',
              who: customer.CustomerName,
            },
          ]
        : steps.slice(0, written.state - 1).map((title, index) => ({
            at: atWork(placedAt + (index + 1) * pause),
            title,
            text: title,
            who: index === 4 ? customer.CustomerName : '许佳',
          }))),
    ],
  }
}
