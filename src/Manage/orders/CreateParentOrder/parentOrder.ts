import type { DeliveryMethod } from '@/platform/cart.ts'
import type { StaffOrderLine } from '@/platform/staffOrder.ts'

/** The delivery method that holds until one is chosen: that of the last order, or the seller's last default. */
export function firstMethod(methods: DeliveryMethod['DeliveryMethodList'], orderDeliveryId: string): string {
  const isFirst = ({ IdStr, IsDefault }: (typeof methods)[number]) =>
    orderDeliveryId ? IdStr === orderDeliveryId : IsDefault
  return methods.findLast(isFirst)?.IdStr ?? ''
}

/** The goods that are ordered in turn. Gifts come from the supplier's own promotions. */
export const passedOn = (lines: readonly StaffOrderLine[]): StaffOrderLine[] =>
  lines.filter(({ IdStr, IsGift }) => Number(IdStr) !== 0 && !IsGift)

/** The goods as other pages may read them: every field is a text. */
export const GetDetailInfo = (lines: readonly StaffOrderLine[]) =>
  lines.map((line) => ({
    ProductId: line.ProductIdStr,
    UnitCount: String(line.OrderCount),
    UnitName: line.UnitName,
    Remark: line.Remark ?? '',
    UnitId: line.UnitId,
    Conversion: String(line.Conversion),
  }))

/** The goods as the supplier's platform takes them. */
export const boughtGoods = (lines: readonly StaffOrderLine[]) =>
  lines.map((line) => ({
    pid: line.ProductIdStr,
    buycount: line.OrderCount,
    unitId: line.UnitId,
    customSpecs: line.CustomSpecs,
    promotionId: '',
    flag: 'buynow' as const,
    remark: line.Remark ?? '',
  }))
