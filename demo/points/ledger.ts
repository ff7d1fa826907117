import type { Customer } from '../customers/customer.ts'
import type { State } from '../state.ts'

/** A change of somebody's points. */
export interface PointChange {
  customer: string
  at: number
  /** "订单付款" */
  kind: string
  points: number
  /** What it came from. */
  remark: string
}

/** Gives points to a customer, or takes them. */
export function movePoints(
  state: State,
  customer: Customer,
  points: number,
  kind: string,
  remark: string,
): void {
  if (!points) return
  customer.points += points
  state.pointLog.push({ customer: customer.Id, at: Date.now(), kind, points, remark })
}
