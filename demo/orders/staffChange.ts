/*
 * Applies a seller's edited order to the stored one, in place. Whatever can be refused is checked
 * before the order changes: the address, invoice, prices and added goods first, then the changed
 * quantities against deliveries and stock. After that the goods and sums are replaced, and the
 * remaining fields are copied as far as the order's stage still permits. Stock is given back and
 * taken again on the way, so the sequence in changeGoods matters as much as its arithmetic.
 */
import Big from 'big.js'
import { OrderStage } from '../../src/platform/order.ts'
import type { StaffOrderUpdate } from '../../src/platform/staffOrder.ts'
import { basketLine, limitRefusal } from '../cart/basket.ts'
import { billFor } from '../cart/confirming.ts'
import { customerOf } from '../customers/customer.ts'
import { sentOut } from '../deliveries/delivery.ts'
import { findProduct } from '../goods/catalogue.ts'
import { presellNow } from '../goods/presell.ts'
import { Refusal } from '../platform.ts'
import type { State } from '../state.ts'
import { settlePoints, takeGoods } from './books.ts'
import { deliveryMethods } from './delivery.ts'
import type { Order, OrderedLine } from './order.ts'
import { payMethods } from './staffOrder.ts'
import { addedUp, checkPrices, settlePrices } from './staffPrices.ts'
import { checkStock, orderedLine } from './submitting.ts'

/** Changes an order as its seller sent it. True when goods of a promotion changed. */
export function changeOrder(state: State, order: Order, sent: StaffOrderUpdate): boolean {
  if (order.state >= OrderStage.completed) throw new Refusal('订单已结束，不能修改')
  const customer = customerOf(state, order.customer)
  const address = customer.addresses.find(({ id }) => id === sent.addressId)
  // An empty addressId is no error: address stays undefined and the order keeps the one it has.
  if (sent.addressId && !address) throw new Refusal('收货地址不存在，请重新选择')
  const invoice = Number(sent.InvoiceId) ? String(sent.InvoiceId) : ''
  if (invoice && !customer.invoices.some(({ id }) => id === invoice)) throw new Refusal('发票抬头不存在')
  // settlePrices makes the same check further down, but by then goods and stock have changed.
  // Checking here keeps a bad price from leaving a half-changed order.
  checkPrices(sent)

  // Lines are matched by id. A line that the seller's list leaves out doesn't count as changed and
  // stays on the order.
  const changed = order.lines.filter((line) => {
    const wanted = sent.productList.find(({ IdStr }) => IdStr === line.id)
    return wanted && (wanted.OrderCount !== line.count || wanted.UnitId !== line.unit)
  })
  // An entry whose id is on no line is a new line. addedLine may refuse it, which is harmless here
  // because nothing has been written yet.
  const added = sent.productList
    .filter(({ IdStr }) => !order.lines.some(({ id }) => id === IdStr))
    .map((entry) => addedLine(state, order, entry))
  const hasOthers = changed.length + added.length > 0
  // Once past the order review, goods change only with isAppover set, and no later than the
  // outbound stage. Remarks, prices and the other fields don't set off this refusal.
  if (
    hasOthers &&
    order.state > OrderStage.orderReview &&
    !(sent.isAppover && order.state <= OrderStage.outbound)
  ) {
    throw new Refusal('订单已审核，不能修改商品')
  }
  if (hasOthers) changeGoods(state, order, sent, added)
  for (const { IdStr, Remark } of sent.productList) {
    const line = order.lines.find(({ id }) => id === IdStr)
    if (line) line.remark = Remark
  }
  // A special price follows the goods, also after the review.
  if (hasOthers || order.state === OrderStage.orderReview) settlePrices(order, sent)
  // From here on, a field whose stage has passed is skipped without a refusal, so one request can
  // succeed while part of it has no effect.
  if (order.state === OrderStage.orderReview) order.invoice = invoice
  if (order.state <= OrderStage.financeReview) order.project = sent.OrderProjectName
  if (order.state <= OrderStage.outbound && deliveryMethods.some(({ id }) => id === sent.deliveryMethodId)) {
    order.deliveryMethod = sent.deliveryMethodId
  }
  // The address is copied, so replacing a field of the customer's address later doesn't alter this
  // order.
  if (address && order.state <= OrderStage.shipment) order.address = { ...address }
  order.receiveOn = sent.ReceiveTime
  order.remark = sent.remark
  // The whole desk record is replaced. An unknown payment method becomes empty, and after the
  // outbound stage the earlier deliverer is kept whatever was sent.
  order.desk = {
    payMethod: payMethods.some(({ Id }) => Id === sent.payMethodId) ? sent.payMethodId : '',
    deliverer: order.state <= OrderStage.outbound ? sent.deliveryPersonId : order.desk?.deliverer,
    customize: sent.CustomizeMethodId,
    communication: sent.communication,
  }
  settlePoints(state, order)
  return [...changed, ...added].some(({ ruleName }) => ruleName !== '')
}

/** Goods that the order gets beside its own, at the customer's prices. */
function addedLine(state: State, order: Order, sent: StaffOrderUpdate['productList'][number]): OrderedLine {
  // An unknown product leaves family undefined, and the presell flag with it.
  const family = findProduct(sent.ProductId)?.family
  const line = basketLine({
    product: sent.ProductId,
    unit: sent.UnitId,
    count: sent.OrderCount,
    customSpecs: sent.CustomSpecs,
    remark: sent.Remark,
    isPresell: family && presellNow(family, state, order.customer)?.isRunning,
  })
  // The line is billed alone, so the goods already on the order have no part in its price. Only
  // the first line of that bill is used.
  const refusal = line ? limitRefusal(line) : '商品信息不完整，请重新选择'
  const [priced] = line && !refusal ? billFor(state, customerOf(state, order.customer), [line]).lines : []
  if (!priced) throw new Refusal(refusal)
  return orderedLine(priced, sent.IdStr)
}

/** Other quantities at the same prices; what came off the order as a whole stays, and each line's part of it. */
function changeGoods(state: State, order: Order, { productList }: StaffOrderUpdate, added: OrderedLine[]) {
  const own = order.lines.map((line): OrderedLine => {
    const wanted = productList.find(({ IdStr }) => IdStr === line.id)
    const units = findProduct(line.product)?.family.units ?? []
    const [from, to] = [line.unit, wanted?.UnitId].map((id) => units.find((unit) => unit.id === id))
    // Gifts, lines that weren't sent and lines whose old or new unit the product doesn't have pass
    // through untouched.
    if (!wanted || !from || !to || line.isGift) return line
    if (!(wanted.OrderCount > 0)) throw new Refusal('商品数量必须大于0')
    // What has gone out sets the lower bound for the new quantity and also fixes the unit, since
    // the two numbers are compared without conversion.
    const sent = sentOut(state, order, line)
    if (sent && from !== to) throw new Refusal('已有商品出库，不能更换单位')
    if (wanted.OrderCount < sent) throw new Refusal(`已出库${sent}${from.name}，商品数量不能更少`)
    // Converts a price by the units' conversion factors: 5.00 for a unit of 1 becomes 60.00 for a
    // unit of 12, and 10.00 for a unit of 12 becomes 0.83 for a unit of 1.
    const inUnit = (price: number) => Big(price).div(from.conversion).times(to.conversion).round(2).toNumber()
    const price = inUnit(line.price)
    // The line's share of the order's reductions is its old price times count, less its old
    // amount. At 10 × 5 with an amount of 45 that share is 5, so 8 pieces give 80 - 5 = 75.
    return {
      ...line,
      unit: to.id,
      count: wanted.OrderCount,
      baseCount: Big(wanted.OrderCount).times(to.conversion).toNumber(),
      price,
      oldPrice: inUnit(line.oldPrice),
      amount: Big(price)
        .times(wanted.OrderCount)
        .minus(Big(line.price).times(line.count).minus(line.amount))
        .toNumber(),
    }
  })
  const lines = [...own.filter(({ isGift }) => !isGift), ...added, ...own.filter(({ isGift }) => isGift)]
  // Returns the order's goods first, so that checkStock can compare the full new quantities with
  // the stock. With 3 left and 5 on this order, a change to 8 would otherwise be refused.
  takeGoods(state, order, -1)
  try {
    checkStock(state, { lines })
  } catch (refusal) {
    // order.lines still holds the old lines, so this takes exactly what was returned above.
    takeGoods(state, order)
    throw refusal
  }
  const sumOf = (all: OrderedLine[], field: 'price' | 'oldPrice') =>
    all.reduce((sum, line) => sum.plus(Big(line[field]).times(line.count)), Big(0)).round(2, Big.roundHalfUp)
  const { sums } = order
  // Both differences need the old lines, so they are worked out before order.lines is replaced.
  const more = sumOf(lines, 'price').minus(sumOf(order.lines, 'price'))
  const moreBefore = sumOf(lines, 'oldPrice').minus(sumOf(order.lines, 'oldPrice'))
  order.lines = lines
  takeGoods(state, order)
  // For 5 pieces raised to 8, with an old price of 12 and a price of 10, oldSum grows by 36 and
  // discount by 6, so the total rises by 30. Coupon, points and distribution keep their amounts.
  order.sums = addedUp({
    ...sums,
    oldSum: Big(sums.oldSum).plus(moreBefore).toNumber(),
    discount: Big(sums.discount).plus(moreBefore).minus(more).toNumber(),
  })
}
