/*
 * Loads a report table in pages of 20, first with the filter from the launch parameters and then
 * with the one given to `narrow`. The flags follow `pager.asked`, not `pager.filter`.
 */
import { computed, shallowRef } from 'vue'
import type { CrmReportFilter } from '@/platform/visitReports.ts'
import type { PageReply } from '@/kit/list/pager.ts'
import { usePager } from '@/kit/list/usePager.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { filterTexts, launchedFilter, reportFilter, type CrmFilter } from './crmFilter.ts'

/** Loads a full table of the board page by page. At first it is filtered as the board was. */
export function useStatistics<Row extends object>(
  ask: (query: CrmReportFilter & { PageIndex: number; PageCount: number }) => Promise<PageReply<Row>>,
) {
  const { launch, checkLogin } = usePage<'detailsReportVisitStatistics'>()
  checkLogin()
  const pager = usePager<Row, CrmFilter>(
    (PageIndex, filter) => ask({ ...reportFilter(filter), PageIndex, PageCount: 20 }),
    { filter: () => launchedFilter(launch), pageSize: 20 },
  )
  function narrow(filter: CrmFilter) {
    pager.filter = filter
    void pager.restart()
  }
  const asked = computed(() => reportFilter(pager.asked))
  // The texts alone don't suffice: a launched member has an id but an empty name, which
  // `filterTexts` leaves out.
  const isNarrowed = computed(
    () => filterTexts(pager.asked).length > 0 || Object.values(asked.value).some(Boolean),
  )
  // Only when a department is asked for do the rows after the first count as below.
  const isBelow = (index: number) => index > 0 && !!asked.value.SearchDepartmentId
  return { pager, narrow, isNarrowed, isBelow, isFiltering: shallowRef(false) }
}
