import type { ProductListItem } from '@/platform/goods.ts'
import { quantityRefusal } from './orderRules.ts'

export interface CountStep {
  /** What the card shows from now on. */
  shown: number
  /** Whether the cart is to hold it. */
  saves: boolean
  message?: string
}

/** What the plus, the minus or the field of a card leads to, within the product's limits (0 for none). */
export function countStep(
  wanted: number,
  former: number,
  {
    MinOrderCount: least = 0,
    MaxOrderCount: most = 0,
  }: Pick<ProductListItem, 'MinOrderCount' | 'MaxOrderCount'>,
): CountStep {
  if (wanted <= 0) return { shown: former, saves: false, message: '数量不能小于0' }
  const refusal = quantityRefusal({ count: wanted, least, most })
  if (!refusal) return { shown: wanted, saves: true }
  const { message, quantity } = refusal
  if (quantity < wanted) return { shown: quantity, saves: former !== quantity, message }
  // Below the minimum order quantity the number can only be raised, and isn't saved yet.
  return { shown: Math.max(wanted, former), saves: false, message }
}
