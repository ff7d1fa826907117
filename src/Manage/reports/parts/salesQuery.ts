import type { RankQuery } from '@/platform/salesFigures.ts'
import { formatDate, getMonthStartDate } from '@/kit/format/date.ts'
import type { Session } from '@/kit/session/session.ts'

/** How many lines of a ranking a preview shows. */
export const previewSize = 3

/** Asks about the account's own sales, this month's unless `more` says otherwise. */
export const salesQuery = (
  { dbkey, manufacturersId, SystemUserId, LogingType }: Session,
  more: Partial<RankQuery> = {},
): RankQuery => ({
  dbkey,
  parentId: manufacturersId,
  userId: SystemUserId,
  userType: LogingType,
  beginTime: getMonthStartDate(),
  endTime: formatDate(new Date()),
  staffId: '',
  areaId: '',
  categoryId: '',
  customerId: '',
  agencyId: '',
  leveId: '',
  pageIndex: 1,
  pageSize: previewSize,
  ...more,
})
