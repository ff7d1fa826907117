import Big from 'big.js'
import { OrderStage } from '../../src/platform/order.ts'
import { termsOf, type Customer } from '../customers/customer.ts'
import { findProduct } from '../goods/catalogue.ts'
import { usualPrice } from '../goods/prices.ts'
import type { State } from '../state.ts'
import { heldCard } from './purchases.ts'

/** What their member card has saved a customer: the usual prices, less what they were asked. */
export function savedByCard(state: State, customer: Customer): number {
  const terms = termsOf(state, customer)
  const start = heldCard(state, customer)?.start ?? Infinity
  return state.orders
    .filter((one) => one.customer === customer.Id && one.state !== OrderStage.void && one.createdAt >= start)
    .flatMap(({ lines }) => lines)
    .filter((line) => !line.isGift && !line.isPresell && !line.package)
    .reduce((sum, { product, baseCount, oldPrice, count }) => {
      const price = usualPrice(findProduct(product)!, terms)
      return sum.plus(Big(price).times(baseCount)).minus(Big(oldPrice).times(count))
    }, Big(0))
    .toNumber()
}

/** How many times the usual points an order brings. */
export function pointMultiple(state: State, customer: Customer): number {
  const held = heldCard(state, customer)
  const byCard = held?.isValid && held.card.IsPointMultiple ? held.card.PointMultiple : 1
  return hasBirthday(customer) ? Math.max(byCard, birthdayMultiple) : byCard
}
/** One sample customer has it whenever the platform starts. */
export const hasBirthday = ({ Id }: Customer): boolean => Id === 'C5001'
export const birthdayMultiple = 2
