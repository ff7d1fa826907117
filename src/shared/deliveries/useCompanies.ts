/*
 * Asks with the key and manufacturer that the session holds when it is called, and unwraps the
 * reply's `data`.
 */
import { GetLogisticsCompany } from '@/platform/delivery.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** The owner's logistics companies. */
export function useCompanies() {
  const { dbkey, manufacturersId: ManufacturersId } = usePage().session
  return useRecord(
    () => GetLogisticsCompany({ dbkey, ManufacturersId }),
    ({ data }) => data,
  )
}
