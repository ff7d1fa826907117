import type { PointOrderState } from '@/platform/MemberPoint.ts'

/** How an exchange stands. */
export const pointOrderStates: Record<PointOrderState, string> = {
  1: '待审核',
  2: '待发货',
  3: '已发货',
  4: '已作废',
}
