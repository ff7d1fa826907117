import { GetLogisticsCompany } from '@/platform/QorvwebCustomrOrderService.ts'
import { useRecord } from '@/shared/page/useRecord.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** The owner's logistics companies. */
export function useCompanies() {
  const { dbkey, manufacturersId: ManufacturersId } = usePage().session
  return useRecord(
    () => GetLogisticsCompany({ dbkey, ManufacturersId }),
    ({ data }) => data,
  )
}
