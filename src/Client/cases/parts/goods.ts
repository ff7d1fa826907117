import type { CaseProduct } from '@/platform/LifeDecorate.ts'
import { formatMoney } from '@/kit/format/money.ts'

/** Whether goods of a case can be put into the cart directly. */
export function isCart(goods: Omit<CaseProduct, 'ProductIdStr' | 'UnitIdStr' | 'ProductName'>): boolean {
  if (!goods.IsOrder || goods.IsAllowPriceName || goods.CustomType === 1) return false
  if (!goods.IsSalesPresell) return true
  const isAhead = goods.PresellType === 1 && goods.PresellState === 0
  return goods.SoldPercent !== 100 && !isAhead
}

/** "¥86.00/片", or what stands in place of a price. */
export function priceText({ IsAllowPriceName, PriceName, OrderPrice, UnitName }: CaseProduct): string {
  const price = IsAllowPriceName ? (PriceName ?? '') : formatMoney(OrderPrice, '¥')
  return UnitName ? `${price}/${UnitName}` : price
}
