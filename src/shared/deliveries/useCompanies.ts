import { watch } from 'vue'
import { GetLogisticsCompany, type LogisticsCompany } from '@/platform/QorvwebCustomrOrderService.ts'
import { useRecord } from '@/shared/page/useRecord.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** The owner's logistics companies. `arrived` gets the usual one. */
export function useCompanies(arrived?: (usual: LogisticsCompany | undefined) => void) {
  const { dbkey, manufacturersId: ManufacturersId } = usePage().session
  const companies = useRecord(
    () => GetLogisticsCompany({ dbkey, ManufacturersId }),
    ({ data }) => data,
  )
  watch(
    () => companies.value,
    (list) => list && arrived?.(list.find(({ IsDefault }) => IsDefault) ?? list[0]),
  )
  return companies
}
