import { granted, standInHangzhou, takePhoto } from '../photos.ts'
import type { Shot } from '../shots.ts'

const as = 'yuangong'

export const shots: Shot[] = [
  { page: 'Manage/visitingTask', as, launch: { type: 'visit', visitId: '772200' } },
  {
    page: 'Manage/visitingTask',
    name: 'interval',
    as,
    launch: { type: 'customer', customerId: 'C2203' },
    after: async ({ view }) => {
      await view.getByRole('switch', { name: '设定提醒' }).click()
      await view.getByText('提醒间隔').click()
    },
  },
  { page: 'Manage/visitSummary', as, launch: { recordId: '762203' } },
  {
    page: 'Manage/PlanToVisit',
    as,
    after: async ({ view }) => void (await view.getByRole('tab', { name: '今日拜访' }).click()),
  },
  { page: 'Manage/PlanToVisit', name: 'plans', as },
  { page: 'Manage/addVisitPlan', as, launch: { pageType: 'edit', recordId: '772204' } },
  {
    page: 'Manage/addVisitPlan',
    name: 'customers',
    as,
    after: ({ view }) => view.getByText('拜访客户').click(),
  },
  { page: 'Manage/selectCustomer', as },
  { page: 'Manage/myCustomerVisit', as },
  { page: 'Manage/myCustomerVisit', name: 'team', as: 'sanhe-yg' },
  {
    page: 'Manage/myCustomerVisit',
    name: 'time',
    as,
    after: async ({ view }) => {
      await view.getByRole('button', { name: '时间' }).click()
      await view.getByText('自定义').click()
    },
  },
  {
    page: 'Manage/myCustomerVisit',
    name: 'side',
    after: ({ view }) => view.getByRole('button', { name: '筛选' }).click(),
  },
  {
    page: 'Manage/myCustomerVisit',
    name: 'checkIns',
    launch: { IsSign: 'true', TimeType: '3', TimeTypeName: '本月' },
  },
  { page: 'Manage/visitDetails', as, launch: { recordId: '7800000' } },
  {
    page: 'Manage/visitingTask1',
    as,
    launch: { customerId: 'C2206' },
    stored: granted,
    async after(client) {
      await standInHangzhou(client)
      await client.page.reload()
      await takePhoto(client)
    },
  },
  {
    page: 'Manage/competitiveProductsDetail',
    as,
    launch: { pageType: 'edit', recordId: '7922000', customerId: 'C2200' },
  },
  {
    page: 'Manage/competitiveProductsDetail',
    name: 'add',
    as,
    launch: { pageType: 'add', customerId: 'C2200' },
  },
  {
    page: 'Manage/competitiveProductsDetail',
    name: 'specs',
    as,
    launch: { pageType: 'edit', recordId: '7922000', customerId: 'C2200' },
    after: ({ view }) => view.getByText('竞品规格').click(),
  },
  {
    page: 'Manage/competitiveProductsDetail',
    name: 'category',
    as,
    launch: { pageType: 'add', customerId: 'C2200' },
    after: ({ view }) => view.getByText('竞品类别').click(),
  },
  {
    page: 'Manage/competitiveProductsDetail',
    name: 'refused',
    as,
    launch: { pageType: 'edit', recordId: '1' },
  },
  { page: 'Manage/visitRecordList' },
  {
    page: 'Manage/visitRecordList',
    name: 'filter',
    async after({ page, view }) {
      await view.getByRole('button', { name: '筛选' }).click()
      await page.getByRole('button', { name: '经销商', exact: true }).click()
    },
  },
  {
    page: 'Manage/visitRecordList',
    name: 'drill',
    launch: { isNewCrm: 'true', startDate: '2020-01-01', endDate: '2020-01-02' },
  },
  { page: 'Manage/visitRecordInfo', as, launch: { rid: '7800001' } },
  { page: 'Manage/mySchedule', as },
  {
    page: 'Manage/mySchedule',
    name: 'empty',
    as,
    after: async ({ view }) => {
      await view.getByRole('button', { name: '收起日历' }).click()
      await view.getByRole('button', { name: '下一周' }).click()
      await view
        .getByRole('button', { name: /^\d{4}-/ })
        .last()
        .click()
    },
  },
  {
    page: 'Manage/mySchedule',
    name: 'list',
    as,
    after: ({ view }) => view.getByRole('button', { name: '列表' }).click(),
  },
]
