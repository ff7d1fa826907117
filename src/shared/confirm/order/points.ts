import type { PointDeduction, PointDeductionType } from '@/platform/confirmation.ts'

/** What the row "积分" says. */
export function pointLabel(
  { IsCanDeduction, DeductionPrice, DeductionValue }: PointDeduction,
  pointType: PointDeductionType,
): string {
  if (!IsCanDeduction) return '本单不可用'
  // After "use no points" the former deduction shows until the platform has recalculated the order.
  if (pointType === 0 && !DeductionValue) return '本单不使用'
  return `减¥${DeductionPrice}，消耗${DeductionValue}积分`
}
