import type { Shot } from '../shots.ts'

export const shots: Shot[] = [
  { page: 'Manage/goods' },
  {
    page: 'Manage/goods',
    name: 'rows',
    after: ({ view }) => view.getByRole('button', { name: '显示为一行一个' }).click(),
  },
  {
    page: 'Manage/goods',
    name: 'filters',
    after: ({ view }) => view.getByRole('button', { name: '筛选' }).click(),
  },
  { page: 'Manage/goodsInformation', launch: { Pid: '1000101' } },
  { page: 'Manage/editProductInfo', launch: { Pid: '1000101' } },
  {
    page: 'Manage/editProductInfo',
    name: 'pictures',
    launch: { Pid: '1000101' },
    after: ({ view }) => view.getByRole('button', { name: '下一步' }).click(),
  },
  {
    page: 'Manage/editProductInfo',
    name: 'categories',
    launch: { Pid: '1000101' },
    after: ({ view }) => view.getByLabel('商品类别').click(),
  },
]
