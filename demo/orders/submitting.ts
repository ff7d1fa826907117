/*
 * Turns a confirmed submission into a stored order and provides the building blocks that other
 * ways of creating or changing orders share. submitOrder resolves the goods, bills them afresh and
 * compares the result with what was sent. Only then does keepOrder take the order and its goods
 * into the books, followed by points, coupon and cart. reorder goes the other way and puts an
 * order's goods back into the cart.
 */
import Big from 'big.js'
import type { OrderSubmission } from '../../src/platform/confirmation.ts'
import { baseUnits, basketLine, limitRefusal, type BasketLine } from '../cart/basket.ts'
import { cartOf, putAllIntoCart } from '../cart/cart.ts'
import { billFor, goodsOf, handedOver, type HandedOver } from '../cart/confirming.ts'
import type { Bill, PricedLine } from '../cart/totals.ts'
import type { Customer } from '../customers/customer.ts'
import { findProduct } from '../goods/catalogue.ts'
import { presellNow } from '../goods/presell.ts'
import { Refusal } from '../platform.ts'
import { movePoints } from '../points/ledger.ts'
import { need, orderNo, readList } from '../reading.ts'
import type { State } from '../state.ts'
import { findOrder, isFromStock, takeGoods, unitsOf } from './books.ts'
import type { Order, OrderedLine, OrderSums } from './order.ts'
import { settlePrices } from './staffPrices.ts'

const hour = 3_600_000
/** How long an order waits for its money. */
export const payWithin = 24 * hour

/** The order of a submission: a new one, or the one that this id already has. */
export function submitOrder(
  state: State,
  customer: Customer,
  manufacturer: string,
  sent: OrderSubmission,
  /** Who has placed it: the customer, or staff. */
  who = customer.CustomerName,
): Order {
  need(sent, ['addressid', 'buypid', 'orderSource', 'sysUserId', 'userType', 'deductionValue', 'InvoiceId'])
  if (!sent.orderId) throw new Refusal('订单加载信息不完整，请返回上一步，重新确认订单！')
  const known = findOrder(state, sent.orderId)
  if (known && known.customer !== customer.Id) throw new Refusal('订单号已被使用，请重新确认订单')
  // Sending the same submission twice returns the stored order, so stock, points and coupon aren't
  // used a second time. The owner was checked just before, so nobody receives another customer's
  // order this way.
  if (known) return known

  // Who passes an order on may have it sent to the customer whom it is for.
  const served = [...state.customers.values()].filter(({ dealer }) => dealer === customer.Id)
  const address = [customer, ...served]
    .flatMap(({ addresses }) => addresses)
    .find(({ id }) => id === sent.addressid)
  if (!address) throw new Refusal('收货地址不存在，请重新选择')

  const { lines, cartIds } = orderedGoods(state, customer.Id, sent.buypid)
  if (!lines.length) throw new Refusal('商品信息不能为空，请到购物车选择你要购买的商品')
  // Every line must pass before anything is written; one refused line stops the whole order.
  for (const line of lines) {
    if (line.product.family.manufacturer !== manufacturer) throw new Refusal('商品不存在')
    const refusal = limitRefusal(line) || presellRefusal(state, customer.Id, line)
    if (refusal) throw new Refusal(refusal)
  }

  const points = Number(sent.deductionValue) || 0
  const bill = billFor(state, customer, lines, {
    gifts: sent.giftData,
    coupon: String(sent.couPonid ?? ''),
    points: { type: points ? 2 : 0, value: points },
  })
  // A gift rule with nothing on offer doesn't block the order, since the customer couldn't choose
  // anything.
  const unchosen = bill.gifts.find(({ chosen, offers }) => offers.length && !chosen.length)
  if (unchosen) throw new Refusal(`请选择 ${unchosen.name} 赠品`)
  if (bill.couponRefusal) throw new Refusal(`优惠券不可用：${bill.couponRefusal}`)
  // The bill may grant fewer points than were asked for, say 300 instead of 500. The customer then
  // has to confirm again instead of paying a total they haven't seen.
  if (points !== (bill.points?.DeductionValue ?? 0)) throw new Refusal('可用积分已变化，请重新确认订单')
  const invoice = Number(sent.InvoiceId) ? String(sent.InvoiceId) : ''
  if (invoice && !customer.invoices.some(({ id }) => id === invoice)) throw new Refusal('发票抬头不存在')
  const now = Date.now()
  // newOrder supplies the blank defaults, and the fields after the spread overwrite them. A desk
  // record is added only if the submission contains a communication field.
  const order: Order = {
    ...newOrder(sent.orderId, customer.Id, manufacturer, now, bill),
    payBy: now + payWithin,
    coupon: bill.coupon ? String(sent.couPonid) : '',
    address: { ...address },
    remark: sent.remark,
    receiveOn: sent.recedate,
    project: sent.OrderProjectName,
    invoice,
    deliveryMethod: sent.deliveryMethodId,
    ...(sent.communication !== undefined && {
      desk: {
        payMethod: sent.payMethodId,
        deliverer: sent.deliveryPersonId,
        communication: sent.communication,
      },
    }),
    source: Number(sent.orderSource) === 10 ? 10 : 3,
    log: [{ at: now, title: '提交订单', text: '订单已提交，等待付款', who }],
  }
  // Comes before keepOrder because it can refuse a price, and the order must not be in the books
  // by then.
  settlePrices(order, sent)
  // The last step that can refuse for lack of stock. Points, coupon and cart follow it so that a
  // refusal leaves them unspent.
  keepOrder(state, order)
  movePoints(state, customer, -order.pointsSpent, '订单抵扣', order.no)
  const coupon = customer.coupons.find(({ id }) => id === order.coupon)
  if (coupon) coupon.usedBy = order.id
  // Removes just the entries that were ordered. For handed-over goods cartIds is empty and the
  // cart stays as it is.
  state.cart = state.cart.filter(({ id }) => !cartIds.includes(id))
  return order
}

/**
 * What a submission orders. From the cart it names products and quantities only: they must be what is ticked there, or
 * somebody changed the cart since it was confirmed.
 */
function orderedGoods(state: State, customer: string, buypid: unknown) {
  const sent = readList<HandedOver & { promotionMainId?: string }>(buypid)
  // One such entry is enough for the whole submission to bypass the cart.
  const isHandedOver = sent.some(({ flag, wid, salesPresid }) => flag || wid || Number(salesPresid) > 0)
  if (isHandedOver) return { lines: handedOver(sent), cartIds: [] }

  const promotion = sent[0]?.promotionMainId ?? ''
  const lines = goodsOf(state, customer, promotion ? 'PromConfimorder' : 'Confimorder', { promotion })
  // Makes text and number forms comparable: a count of '2' and of 2 give the same key. Both lists
  // are sorted, so their sequence doesn't matter, but repeated products must occur equally often.
  const key = (product: unknown, count: unknown) => `${String(product)} ${Number(count)}`
  const ticked = lines.map(({ product, count }) => key(product.id, count)).sort()
  const named = sent.map(({ pid, buycount }) => key(pid, buycount)).sort()
  if (ticked.join() !== named.join()) throw new Refusal('购物车已变化，请返回购物车重新确认')
  return { lines, cartIds: lines.map(({ id }) => id) }
}

function presellRefusal(state: State, customer: string, line: BasketLine): string {
  if (!line.presell) return ''
  const now = presellNow(line.product.family, state, customer)
  const name = `“${line.product.family.name}”`
  if (!now) return `${name}的活动已结束`
  if (!now.isRunning) return `${name}的活动还没开始`
  // The limit counts base units: 3 boxes of 12 are 36 and exceed a limit of 30.
  if (baseUnits(line) > now.limit) return `${name}最多还能预订${Math.max(0, now.limit)}${line.unit.name}`
  return ''
}

/** Takes an order into the books, and its goods from the shelves. */
export function keepOrder(state: State, order: Order): void {
  // Must come first, because it throws before the order is listed or any stock is taken.
  checkStock(state, order)
  state.orders.push(order)
  takeGoods(state, order)
}

/**
 * Asks only for lines, so that changeGoods can test new ones before they belong to the order. A
 * product without a stock entry counts as 0, and the first shortage ends the check.
 */
export function checkStock(state: State, { lines }: Pick<Order, 'lines'>) {
  for (const [id, count] of unitsOf(lines.filter(isFromStock))) {
    const stock = state.stock.get(id) ?? 0
    const family = findProduct(id)?.family
    if (count > stock) {
      throw new Refusal(`“${family?.name ?? id}”库存不足，现有${stock}${family?.units[0]?.name ?? ''}`)
    }
  }
}

/**
 * The address is missing from the result type, so the caller has to add one. Line ids are the
 * order id followed by the position from 1: order '88' gets '881' and '882'.
 */
export function newOrder(
  id: string,
  customer: string,
  manufacturer: string,
  createdAt: number,
  bill: Bill,
): Omit<Order, 'address'> {
  return {
    id,
    no: orderNo(createdAt, id.slice(-6)),
    customer,
    manufacturer,
    state: 1,
    createdAt,
    payBy: 0,
    lines: bill.lines.map((line, index) => orderedLine(line, `${id}${index + 1}`)),
    sums: sumsOf(bill),
    isChanged: false,
    coupon: '',
    pointsSpent: bill.points?.DeductionValue ?? 0,
    remark: '',
    receiveOn: '',
    project: '',
    invoice: '',
    deliveryMethod: '',
    source: 3,
    log: [],
  }
}

/**
 * Here coupon and points are amounts of money. The order's own coupon field holds an id, and
 * pointsSpent a number of points.
 */
const sumsOf = (bill: Bill): OrderSums => ({
  oldSum: bill.oldSum,
  discount: bill.discount,
  coupon: bill.coupon,
  distribution: bill.distribution,
  points: bill.points?.DeductionPrice ?? 0,
  loadingFee: bill.loadingFee,
  total: bill.total,
  isZero: bill.isZero,
})

/**
 * A presell name takes precedence over a promotion's. Gifts get no rule name, so they never make
 * changeOrder report a promotion. The amount is what remains after the line's share of reductions:
 * 10 × 5 with a cutShare of 5 gives 45.
 */
export const orderedLine = (line: PricedLine, id: string): OrderedLine => ({
  id,
  product: line.product.id,
  unit: line.unit.id,
  count: line.count,
  baseCount: baseUnits(line),
  price: line.price,
  oldPrice: line.oldPrice,
  isGift: line.isGift,
  ruleName: line.isGift ? '' : (line.presell?.name ?? line.joins?.ruleName ?? ''),
  customSpecs: line.customSpecs,
  remark: line.remark,
  inlocation: line.inlocation,
  package: line.package,
  isPresell: line.presell !== undefined,
  amount: Big(line.price).times(line.count).minus(line.cutShare).toNumber(),
})

/** Puts an order's goods into the cart again. */
export function reorder(state: State, order: Order, answer: '' | 'True' | 'False'): void {
  const lines = order.lines.filter(({ isGift }) => !isGift)
  // Goods that can't be bought any more, or not in this quantity, are dropped quietly. The call is
  // refused only if nothing is left.
  const wanted = lines.filter(({ product, unit, count }) => {
    const line = basketLine({ product, unit, count })
    return line && !limitRefusal(line)
  })
  if (!wanted.length) throw new Refusal('订单中的商品都已下架，不能再次订购')

  const cart = cartOf(state, order.customer)
  const isMade = ({ customSpecs }: { customSpecs: string }) => customSpecs !== ''
  // A clash is a custom-made cart entry for a product that the order also wants custom-made. Plain
  // entries of the same product don't count.
  const clashes = cart.filter(
    (entry) => isMade(entry) && wanted.some((line) => isMade(line) && line.product === entry.product),
  )
  // The message is a code for the caller, who asks the customer and calls again with 'True' or
  // 'False'. Nothing has been put into the cart at this point.
  if (clashes.length && !answer) throw new Refusal('RepeatCustomSpec')
  // 'False' leaves out every wanted line of a clashing product, so the cart's own entry remains.
  // 'True' passes all lines on, together with the clashing entries.
  const keeps = (product: string) => answer === 'False' && clashes.some((entry) => entry.product === product)
  putAllIntoCart(
    state,
    order.customer,
    wanted.filter(({ product }) => !keeps(product)),
    answer === 'True' ? clashes : [],
  )
}
