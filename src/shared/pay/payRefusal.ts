import { numCompare, numFixed } from '@/kit/format/decimal.ts'
import { checkPrice } from './amounts.ts'
import { refusalByShares } from './categories.ts'
import type { PayWay } from './payWays.ts'
import type { PayableOrder } from './usePayableOrder.ts'

export interface Payment {
  order: PayableOrder
  /** What is to be paid now, as typed. */
  amount: string
  isPartPay: boolean
}

/** Why the order can't be paid this way, or "". */
export function payRefusal(way: PayWay, { order, amount, isPartPay }: Payment): string {
  const method = way === 'deposit' ? 'deposit' : 'other'
  const deposit = numFixed(order.deposit)
  const blocked = refusalByShares(method, { shares: order.shares, isPartPay, amount, deposit })
  if (blocked) return blocked
  if (way === 'deposit' && (order.deposit < 0 || numCompare(order.deposit, amount) < 0))
    return '预存款金额不足'
  return checkPrice(amount, order.due)
}
