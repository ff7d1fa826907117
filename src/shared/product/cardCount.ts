import type { ProductListItem } from '@/platform/goods.ts'
import { numCompare } from '@/kit/format/decimal.ts'

type Limits = Pick<ProductListItem, 'MinOrderCount' | 'MaxOrderCount' | 'IsOrder' | 'IsAllowPriceName'>

export interface CountStep {
  /** What the card shows from now on. */
  shown: number
  /** Whether the cart is to hold it. */
  saves: boolean
  message?: string
}

/** Why goods can't be put into the cart at all. */
export function refusalOf({ IsOrder, IsAllowPriceName }: Limits): string | undefined {
  if (IsAllowPriceName) return '价格面议商品不能加入购物车'
  if (IsOrder === false) return '该规格商品不允许订购'
  return undefined
}

/** What the plus, the minus or the field of a card leads to, within the product's limits (0 for none). */
export function countStep(wanted: number, former: number, limits: Limits): CountStep {
  const { MinOrderCount: min = 0, MaxOrderCount: max = 0 } = limits
  if (numCompare(wanted, 0) <= 0) return { shown: former, saves: false, message: '数量不能小于0' }
  if (max > 0 && numCompare(wanted, max) > 0) {
    return { shown: max, saves: former !== max, message: `数量不能超过限订量:${max}` }
  }
  if (min > 0 && numCompare(wanted, min) < 0) {
    // Below the minimum order quantity the number can only be raised, and isn't saved yet.
    const shown = numCompare(wanted, former) > 0 ? wanted : former
    return { shown, saves: false, message: `数量不能小于起订量:${min}` }
  }
  return { shown: wanted, saves: true }
}
