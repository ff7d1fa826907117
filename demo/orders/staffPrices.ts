import Big from 'big.js'
import type { StaffPrices } from '../../src/platform/staffOrder.ts'
import { Refusal } from '../platform.ts'
import type { Order } from './order.ts'

/** Gives an order the special price and the loading fee that its seller wants. */
export function settlePrices(order: Order, sent: Partial<StaffPrices>): void {
  checkPrices(sent)
  order.specialPrice = sent.specicalPrice ? Number(sent.specicalPrice) : undefined
  order.specialCause = sent.specialCauseStr
  if (!sent.loadingFee) return
  const fee = Number(sent.loadingFee)
  order.sums.total = Big(order.sums.total).plus(fee).minus(order.sums.loadingFee).toNumber()
  order.sums.loadingFee = fee
}

export function checkPrices({ specicalPrice, loadingFee }: Partial<StaffPrices>): void {
  if (specicalPrice && !(Number(specicalPrice) > 0)) throw new Refusal('特批价不正确')
  if (loadingFee && !(Number(loadingFee) >= 0)) throw new Refusal('装车费不正确')
}
