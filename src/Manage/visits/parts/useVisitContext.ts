import { watch } from 'vue'
import { getVisitInfo } from '@/platform/visits.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { newRecordId } from '@/kit/session/newRecordId.ts'
import type { VisitForm } from './useVisitForm.ts'

/** Loads the customer of a visit, by its plan or by their id, and fills the form with what it needs. */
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
  // Without a network the phone makes the record's id: photos and competitors' products are saved under it.
  watch(
    () => context.state,
    (state) => {
      if (state === 'failed') form.input.recordId ||= newRecordId()
    },
  )
  return context
}
