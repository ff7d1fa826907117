import { GetCustomerVisitProductDailyList, GetVisitorRecordSevenDays } from '../../src/platform/visitors.ts'
import type { Shot } from '../shots.ts'

const as = 'yuangong'
const page = 'Manage/visitorHistoryInfo'
const launch = { cuid: 'C2001' }

export const shots: Shot[] = [
  { page: 'Manage/visitorMarketing', as },
  {
    page: 'Manage/visitorMarketing',
    name: 'history',
    as,
    after: ({ view }) => view.getByRole('tab', { name: '历史访客' }).click(),
  },
  {
    page: 'Manage/visitorMarketing',
    name: 'empty',
    as,
    before: (platform) => platform.answer(GetVisitorRecordSevenDays, { Result: true, ReturnObj: [] }),
  },
  {
    page: 'Manage/visitorMarketing',
    name: 'customer',
    as,
    after: ({ view }) => view.getByRole('button', { name: '客户信息' }).first().click(),
  },
  { page, as, launch },
  {
    page,
    name: 'seen',
    as,
    launch,
    after: ({ view }) => view.getByRole('tab', { name: '浏览统计' }).click(),
  },
  {
    page,
    name: 'bought',
    as,
    launch,
    after: ({ view }) => view.getByRole('tab', { name: '下单统计' }).click(),
  },
  {
    page,
    name: 'failed',
    as,
    launch,
    before: (platform) => platform.fail(GetCustomerVisitProductDailyList, Infinity),
  },
  {
    page,
    name: 'day',
    as,
    launch,
    after: async ({ page, view }) => {
      await view.getByRole('button', { name: '选择日期' }).click()
      await page.getByRole('button', { name: '确认' }).click()
    },
  },
]
