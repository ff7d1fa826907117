import { OpenAPIQuery } from '../../src/platform/erp.ts'
import type { Client } from '../client.ts'
import type { Shot } from '../shots.ts'

const as = 'changjia'
const filters = ({ view }: Client) => view.getByRole('button', { name: '筛选' }).click()

export const shots: Shot[] = [
  { page: 'Manage/earningReport', as },
  { page: 'Manage/earningReport', name: 'filters', as, after: filters },
  {
    page: 'Manage/earningReport',
    name: 'staff',
    as,
    after: ({ view }) => view.getByRole('tab', { name: '业务员' }).click(),
  },
  { page: 'Manage/statisticalDetails', as, launch: { AffiDataId: '3003' } },
  { page: 'Manage/statisticalDetails', name: 'empty', as: 'yuangong', launch: { AffiDataId: '3001' } },
  { page: 'Manage/erpCustom', as },
  { page: 'Manage/erpSalesman', as },
  {
    page: 'Manage/erpCustom',
    name: 'across',
    as,
    after: ({ view }) => view.locator('.erp-table').evaluate((table) => table.scrollBy(300, 200)),
  },
  {
    page: 'Manage/erpSalesman',
    name: 'failed',
    as,
    before: (platform) => platform.fail(OpenAPIQuery, Infinity),
  },
  { page: 'Manage/orderChart', as },
  { page: 'Manage/orderChart', name: 'filters', as, after: filters },
  { page: 'Manage/orderChart', name: 'empty', as, before: ({ state }) => void (state.orders = []) },
  { page: 'Manage/orderCustomerChart', as },
  { page: 'Manage/orderAreaChart', as },
  { page: 'Manage/productChart', as },
  { page: 'Manage/productChart', name: 'filters', as, after: filters },
  { page: 'Manage/productCategoryChart', as },
  { page: 'Manage/stafforderChart', as },
  { page: 'Manage/salesmanOpensList', as },
  { page: 'Manage/salesStatistics', as },
  { page: 'Manage/salesStatistics', name: 'filters', as, after: filters },
  { page: 'Manage/visitStatistics', as, launch: { CusIds: 'C2200,C2201,C2203,C2204,C2101' } },
]
