import { shallowRef } from 'vue'
import { GetOrderId } from '@/platform/confirmation.ts'
import { ownPurchase } from '@/shared/cart/purchase.ts'
import { useHasLeft } from '@/kit/page/useHasLeft.ts'

/**
 * The id of the order before it exists. Files hang on it, and an order that is sent twice is known by it, so it stays
 * the same until the purchase ends, also when the page is loaded again.
 */
export function useOrderId() {
  const orderId = shallowRef(ownPurchase.get('confirmorderid') ?? '')
  let asking: Promise<void> | undefined
  const hasLeft = useHasLeft()

  async function ask() {
    const { data } = await GetOrderId({})
    if (!data || hasLeft()) return
    orderId.value = data
    ownPurchase.set('confirmorderid', data)
  }

  /** "" when the platform gives none. */
  async function makeOrderId(): Promise<string> {
    if (!orderId.value) await (asking ??= ask().finally(() => (asking = undefined)))
    return orderId.value
  }

  return { orderId, makeOrderId }
}
