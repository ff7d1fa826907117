import Big from 'big.js'
import type { PointDeduction, PointDeductionType } from '../../src/platform/confirmation.ts'

/** Points for 0.01 yuan, and the most that one order may be paid with. */
const ratio = 1
const limitPrice = 50

/** What points can pay of an amount, and what the customer's choice pays. */
export function deductPoints(
  amount: Big,
  surplus: number,
  choice: { type: PointDeductionType; value: number },
  refusal = '',
): PointDeduction {
  const payable = amount.lt(0) ? Big(0) : amount.gt(limitPrice) ? Big(limitPrice) : amount
  const most = Math.min(
    Math.max(0, Math.floor(surplus)),
    payable.times(100).times(ratio).round(0, 0).toNumber(),
  )
  const reason = refusal || (surplus < ratio ? '可用积分不足' : '')
  const max = reason ? 0 : most
  const wished = Number.isFinite(choice.value) ? Math.floor(choice.value) : 0
  const value = choice.type === 0 ? 0 : choice.type === 1 ? max : Math.min(max, Math.max(0, wished))
  const price = (points: number) => Big(points).div(ratio).div(100).round(2, 0).toNumber()
  return {
    IsCanDeduction: !reason,
    NoCanUseMsg: reason,
    SurplusPoint: surplus,
    DeductionRatio: ratio,
    DeductionLimitPrice: limitPrice,
    MaxDeductionValue: max,
    MaxDeductionPrice: price(max),
    DeductionValue: value,
    DeductionPrice: price(value),
  }
}
