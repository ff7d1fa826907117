import { askErp, type ErpReports } from '@/platform/erp.ts'
import { usePager } from '@/kit/list/usePager.ts'

export const erpPageSize = 20

/** The rows of one of the ERP's reports, which begins with the period that `start` names. */
export const useErpReport = <Report extends keyof ErpReports>(
  name: Report,
  start: () => ErpReports[Report]['parameters'],
) =>
  usePager<ErpReports[Report]['row'], ErpReports[Report]['parameters']>(
    async (page, asked) => {
      const reply = await askErp(name, asked, page)
      if (reply.failed) return { ...reply, Message: '刷新重试！' }
      const { list, total, message = '' } = reply.data ?? {}
      return list ? { rows: list, total } : { Result: false, Message: message }
    },
    { filter: start },
  )
