import { GetNoticeTypeList } from '@/platform/messages.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** Loads the types that a notice can have. */
export function useNoticeTypes() {
  const { dbkey, manufacturersId } = usePage().session
  return useRecord(
    () => GetNoticeTypeList({ dbkey, manufacturersId }),
    ({ data }) => data,
  )
}
