/*
 * Tells how many entries a customer has in the cart, as a string. Both requests go through
 * `count`, which first resolves the manufacturer and the customer, so an unknown name is refused
 * before anything is counted.
 */
import { ReturnCartCount, ReturnCartPromotionCount } from '../../src/platform/QorvwebCartService.ts'
import type { Platform } from '../platform.ts'
import type { State } from '../state.ts'
import { identities } from './identity.ts'

export function serveCart(platform: Platform, state: State): void {
  const { manufacturer, customer } = identities(state)

  function count(mid: string, customerId: string, promotion: string): string {
    const { Id } = customer(customerId, manufacturer(mid))
    // Counts entries, not pieces. An empty promotion picks only entries stored with an empty one.
    return String(state.cart.filter((one) => one.customer === Id && one.promotion === promotion).length)
  }

  platform.serve(ReturnCartCount, ({ mid, customerId }) => count(mid, customerId, ''), ['mid', 'customerId'])
  platform.serve(
    ReturnCartPromotionCount,
    ({ mid, customerId, promotionMainId }) => count(mid, customerId, promotionMainId),
    ['mid', 'customerId', 'promotionMainId'],
  )
}
