import { ReturnCartCount, ReturnCartPromotionCount } from '@/platform/cart.ts'
import type { Session } from '@/kit/session/session.ts'

/** How many lines the cart has, or a promotion's shopping list. Undefined when nobody could say. */
export async function countInCart(session: Session, promotionMainId = ''): Promise<number | undefined> {
  // All visitors share one cart: what is in it isn't theirs.
  if (session.isGuest) return 0
  const who = { mid: session.ParentmanufacturersId ?? '', customerId: session.customerId }
  const reply = await (promotionMainId
    ? ReturnCartPromotionCount({ ...who, promotionMainId })
    : ReturnCartCount(who))
  const count = Number(reply.data ?? 0)
  return reply.failed || Number.isNaN(count) ? undefined : count
}
