/*
 * Shows the seller's orders as one supplier sees them. linesOf decides which lines are the
 * supplier's, and ordersOf and the sum in supplierOrder rest on it. supplierOrder then joins that
 * sum with the order's payment state and the shop's parcels into one summary, translating states
 * into the supplier's codes and texts. isInTime stands apart and tests a moment against a chosen
 * period.
 */
import Big from 'big.js'
import { OrderStage } from '../../src/platform/order.ts'
import type { SupplierOrderSummary } from '../../src/platform/SupplierOrder.ts'
import { customerOf } from '../customers/customer.ts'
import { findProduct } from '../goods/catalogue.ts'
import { paymentState, type Order, type OrderedLine } from '../orders/order.ts'
import { packagesOfShop, parcelState } from '../parcels/parcel.ts'
import { moment } from '../reading.ts'
import type { State } from '../state.ts'

/** What of an order is the supplier's to deliver: its shop has the supplier's id. */
export const linesOf = (order: Order, supplier: string): OrderedLine[] =>
  order.lines.filter(({ product }) => findProduct(product)?.family.shop === supplier)

/**
 * One line of the supplier's is enough to bring in the whole order, so callers still need linesOf
 * to leave out the rest. The filter copies, so the sort doesn't disturb state.orders.
 */
export const ordersOf = (state: State, supplier: string): Order[] =>
  state.orders
    .filter((order) => linesOf(order, supplier).length > 0)
    .sort((one, other) => other.createdAt - one.createdAt)

/**
 * Big adds decimals exactly, so 0.1 and 0.2 make 0.3 and not 0.30000000000000004. No lines make 0.
 */
export const sumOf = (lines: readonly OrderedLine[]): number =>
  lines.reduce((sum, { amount }) => sum.plus(amount), Big(0)).toNumber()

/** As suppliers know the states of the seller's orders. */
const states: Record<Order['state'], [code: number, text: string]> = {
  1: [1, '待审核'],
  2: [2, '待审核'],
  3: [5, '待发货'],
  4: [5, '待发货'],
  5: [6, '待收货'],
  6: [3, '已完成'],
  7: [4, '已作废'],
}
/**
 * A payment text that is missing here is shown as it came, by the fallback in supplierOrder.
 */
const payStates = { 待付款: '待收款', 部分付款: '部分收款', 已付款: '已收款' } as Record<string, string>
const logistics = ['', '已下单', '部分入库', '已入库', '部分出库', '已出库', '部分签收', '已签收']

export function supplierOrder(state: State, order: Order, supplier: string): SupplierOrderSummary {
  // Parcels and sum cover the supplier's share, but the payment state is that of the order as a
  // whole.
  const parcels = packagesOfShop(state, order, supplier)
  const [pay, payText] = paymentState(state, order)
  // A completed order counts as 7, signed for, whatever its parcels say. The number is also the
  // index into logistics, so the order of those texts matters.
  const reached = order.state === OrderStage.completed ? 7 : parcelState(parcels)
  // Nobody waits for what a void order has not brought yet.
  const delivery = order.state === OrderStage.void && reached === 1 ? 0 : reached
  return {
    SupplierOrderId: order.id,
    OrderNo: order.no,
    OrderState: states[order.state][0],
    OrderStatestr: states[order.state][1],
    CustomerName: customerOf(state, order.customer).CustomerName,
    NewSumPrice: sumOf(linesOf(order, supplier)).toFixed(2),
    PayState: pay,
    PayStatestr: payStates[payText] ?? payText,
    CreateTime: moment(order.createdAt).slice(0, 16),
    LogisticsState: delivery,
    LogisticsStatestr: logistics[delivery] ?? '',
    DeliverPackageQty: parcels.length,
  }
}

/** Whether a moment lies in the time that is asked for: 1 today, 2 this week, 3 this month, 0 between the dates. */
export function isInTime(at: number, type: unknown, start = '', end = ''): boolean {
  const day = moment(at).slice(0, 10)
  const now = new Date()
  // Number() lets the type come as 1 or "1". What is none of 1, 2 and 3, a missing type included,
  // falls through to the dates.
  if (Number(type) === 1) return day === moment(now).slice(0, 10)
  if (Number(type) === 2) {
    // getDay() counts from Sunday as 0, so adding 6 modulo 7 gives the days since Monday:
    // Wednesday 3 becomes 2, Sunday 0 becomes 6. Date turns a day below 1 into one of the month
    // before.
    const monday = new Date(now.getFullYear(), now.getMonth(), now.getDate() - ((now.getDay() + 6) % 7))
    return at >= monday.getTime()
  }
  if (Number(type) === 3) return day.slice(0, 7) === moment(now).slice(0, 7)
  // Both days are included, and an empty bound is open.
  return (!start || day >= start) && (!end || day <= end)
}
