import type { NoticeQuery } from '@/platform/messages.ts'

/** What the list of notices is narrowed by. */
export type NoticeFilter = Pick<NoticeQuery, 'title' | 'startDate' | 'endDate' | 'noticeTypeId' | 'state'>

export const noNoticeFilter: NoticeFilter = {
  title: '',
  startDate: '',
  endDate: '',
  noticeTypeId: '',
  state: '2',
}
