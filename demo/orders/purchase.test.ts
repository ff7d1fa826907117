/*
 * Checks the life of an order from the cart to payment or expiry, against the sample data. Each
 * test builds a submission from the goods ticked in the cart, sends it through the same functions
 * the calls use, and then looks at what happened to stock, points, coupons, deposits and cart. The
 * expected numbers come from the sample customer and cart, so changing those breaks the tests.
 */
import { beforeEach, expect, test } from 'vitest'
import type { CartLine } from '../../src/platform/cart.ts'
import type { OrderSubmission } from '../../src/platform/confirmation.ts'
import { orderLines } from '../cart/cartLine.ts'
import { billFor, goodsOf } from '../cart/confirming.ts'
import { customerOf, depositSum } from '../customers/customer.ts'
import { SamplePlatform } from '../index.ts'
import { payOrder } from '../pay/paying.ts'
import { Refusal } from '../platform.ts'
import { dueOf, needOrder } from './books.ts'
import { reorder, submitOrder } from './submitting.ts'

/**
 * The variable is replaced before each test. The helpers read it when they are called, so they
 * work on the fresh state and not on the first one.
 */
let { state } = new SamplePlatform()
beforeEach(() => ({ state } = new SamplePlatform()))

const customer = (id = 'C2001') => customerOf(state, id)

/** The ticked goods of the cart, as the client sends them. */
function submission(more: Partial<OrderSubmission> = {}): OrderSubmission {
  // Goes through the same bill as the confirmation, so the counts sent agree with the cart. The
  // bill may add gift lines, which are left out of `buypid` below.
  const lines: CartLine[] = orderLines(
    state,
    customer().Id,
    billFor(state, customer(), goodsOf(state, customer().Id, 'Confimorder')),
  )
  // The order id is fixed at '77', so submitting twice within a test repeats the same order.
  // `more` comes last and overrides any field.
  return {
    cid: customer().Id,
    remark: '',
    recedate: '',
    ManufacturersId: '1001',
    addressid: '4101',
    dbkey: 'anhe',
    orderId: '77',
    buypid: JSON.stringify(
      lines
        .filter(({ IsGift }) => !IsGift)
        .map(({ ProductIdStr, Count }) => ({ salesPresid: '', pid: ProductIdStr, buycount: String(Count) })),
    ),
    OrderProjectName: '',
    orderSource: 3,
    sysUserId: '2001',
    userType: 2,
    giftData: '',
    couPonid: '',
    version: '',
    IsSeachNoStartSalesPresell: true,
    deliveryMethodId: '5401',
    deductionValue: 0,
    InvoiceId: 0,
    ...more,
  }
}

const submit = (sent: OrderSubmission) => submitOrder(state, customer(), '1001', sent)

test('a known order id gives the order it has, and takes nothing twice', () => {
  const book = customer()
  const stock = state.stock.get('1000101') ?? 0
  const sent = submission({ couPonid: '4301', deductionValue: 500 })
  const order = submit(sent)
  // `toBe` asks for the same object, not merely an equal one. The same id from another customer is
  // refused.
  expect(submit(sent)).toBe(order)
  expect(() => submitOrder(state, customer('C2002'), '1001', { ...sent, cid: 'C2002' })).toThrow(Refusal)

  expect(state.orders.filter(({ id }) => id === '77')).toHaveLength(1)
  // The stock falls by the 12 pieces of one submission, not by 24, and the points fall once from
  // 3680 to 3180.
  expect(state.stock.get('1000101')).toBe(stock - 12)
  expect(book.points).toBe(3680 - 500)
  expect(book.coupons.find(({ id }) => id === '4301')?.usedBy).toBe('77')
  expect(goodsOf(state, customer().Id, 'cart')).toEqual([])
})

// Each row holds the refusal, the fields that differ and, if needed, a change to the state
// beforehand. The stock row leaves 11 pieces where the cart wants 12, and the limit row asks for
// 31 where 30 are allowed.
test.each<[refusal: string, more: Partial<OrderSubmission>, before?: () => void]>([
  ['收货地址不存在', { addressid: '4111' }],
  ['库存不足，现有11片', {}, () => state.stock.set('1000101', 11)],
  ['购物车已变化', { buypid: '[{"pid":"1000101","buycount":"11"}]' }],
  ['最多订30口', { buypid: '[{"pid":"1007401","buycount":31,"flag":"buynow"}]' }],
  ['请选择 买就送 赠品', { buypid: '[{"pid":"1000101","buycount":20,"flag":"buynow"}]' }],
  ['优惠券不可用', { couPonid: '4304' }],
  ['优惠券不存在或已使用', { couPonid: '4331' }],
  ['可用积分已变化', { deductionValue: 5001 }],
])('an order is refused: %s', (refusal, more, before) => {
  before?.()
  // The copy is taken after `before`, so its intended change is not mistaken for a side effect. It
  // must be deep, or changes made in place would show up on both sides of the comparison.
  const { cart, orders } = structuredClone({ cart: state.cart, orders: state.orders })
  expect(() => submit(submission(more))).toThrow(refusal)
  expect({ cart: state.cart, orders: state.orders }).toEqual({ cart, orders })
})

test('an order that does not fit into the cart again leaves the cart as it was', () => {
  const order = needOrder(state, '9001009')
  // The added line has a limit of 30 pieces. The first reorder puts 20 in the cart; the second
  // would make 40 and is refused. As the line is last, goods ahead of it would show up if the cart
  // were filled piece by piece.
  order.lines.push({ ...needOrder(state, '9001010').lines[0]!, count: 20 })
  reorder(state, order, '')
  const before = structuredClone(state.cart)
  expect(() => reorder(state, order, '')).toThrow('最多订30口')
  expect(state.cart).toEqual(before)
})

test('paying takes the deposit once and moves the order on', () => {
  const order = submit(submission())
  const book = customer()
  const before = depositSum(book.deposits)
  const due = dueOf(state, order)
  // `PayId` identifies one payment attempt: the same id sent twice gives the same answer, and the
  // amount due falls by 100 only once.
  const pay = (Money: string, PayId: string) =>
    payOrder(state, order, {
      PayList: [{ PaymentType: '2', PayId, BankAccountId: '', DepositCategoryId: '0', Money, Remark: '' }],
    })

  expect(() => pay(String(due + 1), '1')).toThrow('不能大于')
  expect(pay('100', '2')).toEqual(pay('100', '2'))
  expect(dueOf(state, order)).toBeCloseTo(due - 100, 2)
  // Without part payment, anything below the full remainder is refused, so the next payment has to
  // cover the rest exactly.
  book.isPartPay = false
  expect(() => pay('1', '3')).toThrow('付款金额不足')
  pay(dueOf(state, order).toFixed(2), '4')
  expect(() => pay('1', '5')).toThrow('请勿重复支付')
  expect(order.state).toBe(2)
  expect(depositSum(book.deposits)).toBeCloseTo(before - due, 2)
})

test('an order whose time has run out gives everything back', () => {
  // A copy, because the order changes the stock that the state holds.
  const stock = new Map(state.stock)
  const order = submit(submission({ couPonid: '4302', deductionValue: 100 }))
  // A deadline of this very moment already counts as passed. Looking the order up is enough to
  // void it; no timer is involved.
  order.payBy = Date.now()
  expect(needOrder(state, order.id).state).toBe(7)
  expect(state.stock).toEqual(stock)
  expect(customer()).toMatchObject({ points: 3680 })
  expect(customer().coupons.every(({ usedBy }) => !usedBy)).toBe(true)
})
