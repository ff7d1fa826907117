import type { VisitRecord, VisitStateCode } from '@/platform/visits.ts'

export const stateTexts: Record<VisitStateCode, string> = {
  0: '未拜访',
  1: '待签退',
  2: '写记录',
  3: '已结束',
}

/** When a visit is planned, or was made; "" where that isn't known. */
export function planTime({ state, planId, VTime }: Pick<VisitRecord, 'state' | 'planId' | 'VTime'>): string {
  if (!VTime) return ''
  return (state === 0 && planId ? '计划拜访:' : '拜访时间:') + VTime
}
