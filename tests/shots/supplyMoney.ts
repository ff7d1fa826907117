import type { Shot } from '../shots.ts'

const as = 'changjia'

export const shots: Shot[] = [
  { page: 'Manage/forcustomerDepositList', as },
  {
    page: 'Manage/forcustomerDepositList',
    name: 'filters',
    as,
    after: ({ view }) => view.getByRole('button', { name: '筛选' }).click(),
  },
  { page: 'Manage/customerAdvanceDepoist', as, launch: { cid: 'C2003' } },
  { page: 'Manage/forGatheringAccount', as },
  { page: 'Manage/forProceedsList', as },
  { page: 'Manage/forProceedsList', name: 'waiting', as, launch: { attName: '1005' } },
  { page: 'Manage/forPaymentList', as },
  {
    page: 'Manage/forPaymentList',
    name: 'filters',
    as,
    after: ({ view }) => view.getByRole('button', { name: '筛选' }).click(),
  },
  {
    page: 'Manage/forProceedsInfo',
    as,
    before: ({ state }) => state.payments.forEach((payment, index) => (payment.id = String(index))),
    launch: { ProcessId: '3' },
  },
  {
    page: 'Manage/forPaymentInfo',
    as,
    before: ({ state }) => state.payments.forEach((payment, index) => (payment.id = String(index))),
    launch: { ProcessId: '3' },
  },
]
