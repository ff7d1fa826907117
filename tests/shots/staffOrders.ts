import type { Shot } from '../shots.ts'

const as = 'yuangong'

export const shots: Shot[] = [
  { page: 'Manage/orderList', as: 'changjia' },
  {
    page: 'Manage/orderList',
    name: 'filters',
    as,
    after: ({ view }) => view.getByRole('button', { name: '筛选' }).click(),
  },
]
