import { shallowRef } from 'vue'
import { GetLogisticsCompany, type LogisticsCompany } from '@/platform/QorvwebCustomrOrderService.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** The owner's logistics companies. `arrived` gets the usual one. */
export function useCompanies(arrived?: (usual: LogisticsCompany | undefined) => void) {
  const { session } = usePage()
  const companies = shallowRef<readonly LogisticsCompany[]>([])

  async function load() {
    const { data = [] } = await GetLogisticsCompany({
      dbkey: session.dbkey,
      ManufacturersId: session.manufacturersId,
    })
    companies.value = data
    arrived?.(data.find(({ IsDefault }) => IsDefault) ?? data[0])
  }
  void load()

  return companies
}
