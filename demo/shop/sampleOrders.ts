import Big from 'big.js'
import { sampleOrders, samplePayments, type Order, type WrittenOrder } from '../data/orders.ts'
import type { State } from '../state.ts'
import { basketLine } from './basket.ts'
import { customerOf, freshId, totalOf } from './books.ts'
import { billFor } from './confirming.ts'
import { newOrder } from './orders.ts'

const hour = 3_600_000

const steps = ['订单审核通过', '财务审核通过', '商品已出库', '已发货', '已收货']

/** Gives the written orders their prices and payments, as if they had been placed. */
export function keepSampleBooks(state: State): void {
  for (const written of sampleOrders) {
    const order = placed(state, written)
    state.orders.push(order)
    if (!written.paid) continue
    const money = Big(totalOf(order)).times(written.paid).round(2, Big.roundHalfUp).toNumber()
    state.payments.push({
      id: freshId(),
      no: paymentNo(order.id),
      sentAs: '',
      customer: order.customer,
      order: order.id,
      kind: 3,
      type: 2,
      deposit: customerOf(state, order.customer).deposits[0]?.id ?? '',
      money,
      at: order.createdAt + hour / 2,
      state: 2,
      remark: '',
    })
  }
  samplePayments.forEach((payment, index) => {
    state.payments.push({
      id: freshId(),
      no: paymentNo(String(8000 + index)),
      sentAs: '',
      order: '',
      deposit: customerOf(state, payment.customer).deposits[0]?.id ?? '',
      state: 2,
      remark: '',
      ...payment,
      at: state.startedAt - payment.daysAgo * 24 * hour,
    })
  })
}

const paymentNo = (seed: string): string => `SK${seed.slice(-10).padStart(10, '0')}`

function placed(state: State, written: WrittenOrder): Order {
  const customer = customerOf(state, written.customer)
  const address = customer.addresses[0]
  if (!address) throw new Error(`Nobody to order ${written.id}`)
  const lines = written.goods.map(([product, count, unit, customSpecs]) => {
    const line = basketLine({ product, count, unit, customSpecs })
    if (!line) throw new Error(`Order ${written.id} has goods that don't exist: ${product}`)
    return line
  })
  const createdAt = state.startedAt - written.hoursAgo * hour
  return {
    ...newOrder(written.id, customer.Id, customer.CompanyId, createdAt, billFor(state, customer, lines)),
    state: written.state,
    payBy: written.payWithin ? state.startedAt + written.payWithin * 60_000 : 0,
    specialPrice: written.specialPrice,
    isChanged: written.isChanged ?? false,
    address: { ...address },
    remark: written.remark ?? '',
    deliveryMethod: customer.CompanyId === '1001' ? '5401' : '',
    source: written.source ?? 3,
    log: [
      { at: createdAt, title: '提交订单', text: '订单已提交', who: customer.CustomerName },
      ...(written.state === 7
        ? [{ at: createdAt + hour, title: '订单作废', text: '客户取消了订单', who: customer.CustomerName }]
        : steps.slice(0, written.state - 1).map((title, index) => ({
            at: createdAt + (index + 1) * 5 * hour,
            title,
            text: title,
            who: index === 4 ? customer.CustomerName : '许佳',
          }))),
    ],
  }
}
