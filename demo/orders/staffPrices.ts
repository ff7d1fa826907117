import Big from 'big.js'
import type { StaffPrices } from '../../src/platform/staffOrder.ts'
import { Refusal } from '../platform.ts'
import type { Order, OrderSums } from './order.ts'

/** Gives an order the special price and the loading fee that its seller wants. */
export function settlePrices(order: Order, sent: Partial<StaffPrices>): void {
  checkPrices(sent)
  order.specialPrice = sent.specicalPrice ? Number(sent.specicalPrice) : undefined
  order.specialCause = sent.specialCauseStr
  if (!sent.loadingFee) return
  order.sums = addedUp({ ...order.sums, loadingFee: Number(sent.loadingFee) })
}

/** The sums of an order, after one of them has changed. */
export function addedUp(sums: OrderSums): OrderSums {
  const off = Big(sums.discount).plus(sums.coupon).plus(sums.distribution).plus(sums.points)
  const total = Big(sums.oldSum).plus(sums.loadingFee).minus(off)
  return { ...sums, total: total.gt(0) ? total.toNumber() : 0.01, isZero: !total.gt(0) }
}

export function checkPrices({ specicalPrice, loadingFee }: Partial<StaffPrices>): void {
  if (specicalPrice && !(Number(specicalPrice) > 0)) throw new Refusal('特批价不正确')
  if (loadingFee && !(Number(loadingFee) >= 0)) throw new Refusal('装车费不正确')
}
