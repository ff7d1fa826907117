import type { ProductListItem } from '@/platform/goods.ts'

type Priced = Pick<ProductListItem, 'IsAllowPriceName' | 'IsSalesPresell'>

/** Whether the price is agreed on with each customer. In a presale or flash sale it is the same for all. */
export function isOnRequest({ IsAllowPriceName, IsSalesPresell }: Priced): boolean {
  return IsAllowPriceName === true && !IsSalesPresell
}

/**
 * Why goods can't be ordered, whatever the quantity; undefined when they can. The words are those for the cart, unless
 * a place has its own. Whether a presale has begun is a matter of `offerOf`.
 */
export function refusalOf(
  product: Priced & Pick<ProductListItem, 'IsOrder'>,
  { onRequest = '价格面议商品不能加入购物车', closed = '该规格商品不允许订购' } = {},
): string | undefined {
  if (isOnRequest(product)) return onRequest
  return product.IsOrder === false ? closed : undefined
}

/** Why a quantity can't be ordered, and the nearest one that can. */
export interface QuantityRefusal {
  message: string
  quantity: number
}

/** `least` and `most` are what can be ordered of the goods; 0 is no limit. */
export function quantityRefusal({
  count,
  least,
  most,
}: Record<'count' | 'least' | 'most', number>): QuantityRefusal | undefined {
  // What is left of a sale may be less than the least that can be ordered: then exactly that is allowed.
  const allowed = Math.max(most, least)
  if (most > 0 && count > allowed) return { message: `数量不能超过限订量:${allowed}`, quantity: allowed }
  if (count < least) return { message: `数量不能小于起订量:${least}`, quantity: least }
  return undefined
}
