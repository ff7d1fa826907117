import { computed, shallowRef } from 'vue'
import type { CrmReportFilter } from '@/platform/visitReports.ts'
import type { PageReply } from '@/shared/list/pager.ts'
import { useKeptValue } from '@/shared/list/useKeptValue.ts'
import { usePager } from '@/shared/list/usePager.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { filterTexts, launchedFilter, reportFilter, type CrmFilter } from './crmFilter.ts'

/** A whole table of the board, with the filter that it was opened with and may change. */
export function useStatistics<Row extends object>(
  ask: (query: CrmReportFilter & { PageIndex: number; PageCount: number }) => Promise<PageReply<Row>>,
) {
  const { launch, checkLogin } = usePage()
  checkLogin()
  const filter = useKeptValue('filter', () => launchedFilter(launch))
  const pager = usePager<Row>(
    (PageIndex) => ask({ ...reportFilter(filter.value), PageIndex, PageCount: 20 }),
    { pageSize: 20 },
  )
  function narrow(asked: CrmFilter) {
    filter.value = asked
    void pager.restart()
  }
  const isNarrowed = computed(
    () => filterTexts(filter.value).length > 0 || Object.values(reportFilter(filter.value)).some(Boolean),
  )
  const isBelow = (index: number) => index > 0 && !!reportFilter(filter.value).SearchDepartmentId
  return { filter, pager, narrow, isNarrowed, isBelow, isFiltering: shallowRef(false) }
}
