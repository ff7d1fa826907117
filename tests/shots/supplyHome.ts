import type { Shot } from '../shots.ts'

const as = 'changjia'

export const shots: Shot[] = [
  { page: 'Manage/index', as },
  { page: 'Manage/index', name: 'staff', as: 'yuangong' },
  { page: 'Manage/index', name: 'dealer', as: 'jingxiao' },
  {
    page: 'Manage/index',
    name: 'notice',
    as,
    before: ({ state }) => (state.notices.find(({ kind }) => kind === 'sys')!.hoursAgo = 1),
  },
  { page: 'Manage/forUserAccount', as },
  { page: 'Manage/messages', as },
  {
    page: 'Manage/messages',
    name: 'filters',
    as,
    after: ({ view }) => view.getByRole('button', { name: '筛选' }).click(),
  },
  { page: 'Manage/messagesInfo', as, launch: { noticeId: '5902' } },
  { page: 'Manage/sysNoticeUpdate', as },
  { page: 'Manage/sysNoticeType', as },
  { page: 'Manage/noticeTypeList', as },
  { page: 'Manage/billNoticeList', as },
  { page: 'Manage/crmReport', as },
  {
    page: 'Manage/crmReport',
    name: 'filters',
    as,
    after: ({ view }) => view.getByRole('button', { name: '筛选' }).click(),
  },
  { page: 'Manage/detailsReportVisitStatistics', as, launch: { SearchDepartmentId: '7201' } },
  { page: 'Manage/detailsReportCustomerStatistics', as },
]
