import type { CartLine } from '@/platform/cart.ts'
import type { StaffOrderLine } from '@/platform/staffOrder.ts'

/** The lines to order from the supplier: all but gifts, which come from the supplier's own promotions. */
export const passedOn = (lines: readonly StaffOrderLine[]): StaffOrderLine[] =>
  lines.filter(({ IdStr, IsGift }) => Number(IdStr) !== 0 && !IsGift)

/** The goods as other pages may read them: every field is a text. */
export const linesForOthers = (lines: readonly StaffOrderLine[]) =>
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

/**
 * The ordered line behind each line that was priced. Priced lines have no ids of their own, and one product may stand on
 * several: the unit and the material tell them apart, and then their order.
 */
export function pricedBy(
  priced: readonly CartLine[],
  lines: readonly StaffOrderLine[],
): ReadonlyMap<CartLine, StaffOrderLine> {
  const left = [...lines]
  const found = new Map<CartLine, StaffOrderLine>()
  const take = (isSame: (line: StaffOrderLine, one: CartLine) => boolean) => {
    for (const one of priced) {
      if (one.IsGift || found.has(one)) continue
      const at = left.findIndex((line) => line.ProductIdStr === one.ProductIdStr && isSame(line, one))
      if (at >= 0) found.set(one, left.splice(at, 1)[0]!)
    }
  }
  take((line, one) => line.UnitId === one.UnitIdStr && (line.CustomSpecs ?? '') === (one.CustomSpecs ?? ''))
  take(() => true)
  return found
}
