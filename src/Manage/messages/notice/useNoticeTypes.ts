import { GetNoticeTypeList } from '@/platform/QorvSystemWebService.ts'
import { useRecord } from '@/shared/page/useRecord.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** What notices can be about. */
export function useNoticeTypes() {
  const { dbkey, manufacturersId } = usePage().session
  return useRecord(
    () => GetNoticeTypeList({ dbkey, manufacturersId }),
    ({ data }) => data,
  )
}
