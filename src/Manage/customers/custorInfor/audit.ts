import type { CustomerAuditDecision, CustomerChoice } from '@/platform/customerDetail.ts'

/** How the review of the customer's data stands; "" once they have passed. */
export function auditText(state: number): string {
  return { 0: '', 2: '待审核', 9: '审核不通过' }[state] ?? '待完善'
}

/** The reason "其他", which the reviewer puts into words. */
export const otherReason: CustomerChoice = { IdStr: '0', Name: '其他' }

export interface AuditInput {
  isPassed: boolean
  /** Ids of the reasons that are ticked. */
  ticked: readonly string[]
  other: string
}

export type Decision = Pick<CustomerAuditDecision, 'flag' | 'auditReasonIds' | 'otherReason'>

/** The decision to send, or why it can't be sent yet. `reasons`: the platform's list, in its order. */
export function auditDecision(
  { isPassed, ticked, other }: AuditInput,
  reasons: readonly CustomerChoice[],
): Decision | { refusal: string } {
  if (isPassed) return { flag: 1, auditReasonIds: '', otherReason: '' }
  const hasOther = ticked.includes(otherReason.IdStr)
  const ids = reasons.map(({ IdStr }) => IdStr).filter((id) => ticked.includes(id))
  if (hasOther && !other) return { refusal: '其他不能为空' }
  if (!hasOther && !ids.length) return { refusal: '至少选择一项原因' }
  return { flag: 0, auditReasonIds: ids.join(), otherReason: hasOther ? other : '' }
}
