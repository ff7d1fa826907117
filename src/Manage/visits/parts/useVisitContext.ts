import { watch } from 'vue'
import { getVisitInfo } from '@/platform/visits.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { newRecordId } from '@/kit/session/newRecordId.ts'
import type { VisitForm } from './useVisitForm.ts'

/** Whom a visit is made to, by its plan or by the customer. The form learns what it needs of that. */
export function useVisitContext(form: VisitForm, asked: { planId: string; customerId: string }) {
  const context = useRecord(
    () => getVisitInfo(asked),
    ({ BizData }) => {
      if (BizData) {
        const { recordId, visitId, customerId, customerName } = BizData
        form.complete({ recordId, visitId, customerId, customerName })
      }
      return BizData
    },
  )
  // Without a network the phone makes the id, so that all that is written here belongs together.
  watch(
    () => context.state,
    (state) => {
      if (state === 'failed') form.input.recordId ||= newRecordId()
    },
  )
  return context
}
