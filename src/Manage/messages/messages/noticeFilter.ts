import type { NoticeQuery } from '@/platform/messages.ts'

/** The filter of the list of notices. */
export type NoticeFilter = Pick<NoticeQuery, 'title' | 'startDate' | 'endDate' | 'noticeTypeId' | 'state'>

export const noNoticeFilter: NoticeFilter = {
  title: '',
  startDate: '',
  endDate: '',
  noticeTypeId: '',
  state: '2',
}
