import Big from 'big.js'
import { ReceiptState } from '../../src/platform/payment.ts'
import { OrderStage } from '../../src/platform/order.ts'
import { customerOf } from '../customers/customer.ts'
import { findProduct } from '../goods/catalogue.ts'
import { pointMultiple } from '../members/benefits.ts'
import type { Payment } from '../pay/payment.ts'
import { Refusal } from '../platform.ts'
import { movePoints } from '../points/ledger.ts'
import type { State } from '../state.ts'
import type { Order, OrderedLine } from './order.ts'

export function paymentsOf(state: State, order: string): Payment[] {
  return state.payments.filter(
    (one) => one.order === order && one.kind === 3 && one.state === ReceiptState.received,
  )
}

export const paidOf = (state: State, { id }: Order): number =>
  paymentsOf(state, id)
    .reduce((sum, { money }) => sum.plus(money), Big(0))
    .toNumber()

/** What an order costs, and what of it is left to pay. */
export const totalOf = (order: Order): number => order.specialPrice ?? order.sums.total
export const dueOf = (state: State, order: Order): number =>
  order.state === OrderStage.void
    ? 0
    : Math.max(0, Big(totalOf(order)).minus(paidOf(state, order)).toNumber())

/** One point for each ten yuan, where the manufacturer takes points; more for members and on birthdays. */
export function earnedPoints(state: State, order: Order): number {
  const takesPoints = state.manufacturers.find(({ Id }) => Id === order.manufacturer)?.flags.IsMemberCard
  return takesPoints && dueOf(state, order) === 0 && order.state !== OrderStage.void
    ? Math.floor((totalOf(order) / 10) * pointMultiple(state, customerOf(state, order.customer)))
    : 0
}

/** Gives the customer the points for a paid order, or takes them back when its money has gone. */
export function settlePoints(state: State, order: Order): void {
  const given = state.pointLog
    .filter(({ kind, remark }) => kind === forPaying && remark === order.no)
    .reduce((sum, { points }) => sum + points, 0)
  const owner = customerOf(state, order.customer)
  movePoints(state, owner, earnedPoints(state, order) - given, forPaying, order.no)
}
export const forPaying = '订单付款'

/** An order of this customer. One whose time to pay has run out is void from then on. */
export function findOrder(state: State, id: string, customer?: string): Order | undefined {
  const order = state.orders.find((one) => one.id === id && (!customer || one.customer === customer))
  if (order) voidWhenLate(state, order)
  return order
}

export function needOrder(state: State, id: string, customer?: string): Order {
  const order = findOrder(state, id, customer)
  if (!order) throw new Refusal('订单不存在')
  return order
}

/** Whether the seller has ordered the goods from their own supplier, and that order isn't void. */
export const isPassedOn = (state: State, { desk }: Order): boolean =>
  state.orders.some(({ id, state }) => id === desk?.passedOnAs && state !== OrderStage.void)

export function voidWhenLate(state: State, order: Order): void {
  if (order.state === OrderStage.orderReview && order.payBy && order.payBy <= Date.now()) {
    voidOrder(state, order, '超时未付款，订单自动作废', '系统')
  }
}

/** Voids an order: stock, reservations, coupon and points go back to where they came from. */
export function voidOrder(state: State, order: Order, text: string, who: string): void {
  order.state = OrderStage.void
  order.payBy = 0
  order.log.push({ at: Date.now(), title: '订单作废', text, who })
  takeGoods(state, order, -1)
  const customer = customerOf(state, order.customer)
  movePoints(state, customer, order.pointsSpent, '订单作废退回', order.no)
  settlePoints(state, order)
  const coupon = customer.coupons.find((one) => one.id === order.coupon)
  if (coupon) coupon.usedBy = ''
}

/** Whether a line comes from the shelves: presales have a stock of their own, and what is made to measure has none. */
export const isFromStock = (line: Pick<OrderedLine, 'isGift' | 'isPresell' | 'customSpecs'>): boolean =>
  !line.isGift && !line.isPresell && !line.customSpecs

/** Takes an order's goods, or with -1 gives them back. */
export function takeGoods(state: State, { lines, customer }: Order, sign: 1 | -1 = 1): void {
  for (const [product, count] of unitsOf(lines.filter(isFromStock))) {
    state.stock.set(
      product,
      Big(state.stock.get(product) ?? 0)
        .minus(sign * count)
        .toNumber(),
    )
  }
  for (const { isPresell, product, baseCount } of lines) {
    const family = findProduct(product)?.family.id
    if (isPresell && family) state.reservations.push({ family, customer, count: sign * baseCount })
  }
}

/** Base units by product. */
export function unitsOf(lines: { product: string; baseCount: number }[]): Map<string, number> {
  const counts = new Map<string, number>()
  for (const { product, baseCount } of lines) {
    counts.set(
      product,
      Big(counts.get(product) ?? 0)
        .plus(baseCount)
        .toNumber(),
    )
  }
  return counts
}
