import type { Shot } from '../shots.ts'

const launch = { lefeId: '7101' }

export const shots: Shot[] = [
  { page: 'Client/caseCenter' },
  {
    page: 'Client/caseCenter',
    name: 'filter',
    after: async ({ view }) => {
      await view.getByRole('button', { name: '空间' }).click()
      await view.getByRole('option', { name: '客厅' }).waitFor()
    },
  },
  { page: 'Client/caseCenterDetails', launch },
  {
    page: 'Client/caseCenterDetails',
    name: 'goods',
    launch,
    after: async ({ view }) => {
      await view.getByRole('button', { name: /TA案例的/ }).click()
      await view.getByRole('button', { name: '一键加购' }).waitFor()
    },
  },
  {
    page: 'Client/caseCenterDetails',
    name: 'share',
    launch,
    after: async ({ view }) => {
      await view.getByRole('button', { name: '分享', exact: true }).click()
      await view.getByRole('tab', { name: '海报分享' }).click()
      await view.getByRole('img', { name: '海报分享海报' }).waitFor()
    },
  },
  { page: 'Client/caseCenterDetails', name: 'withdrawn', launch: { lefeId: '7113' } },
  { page: 'Client/lifeHallMoreImg', launch },
  { page: 'Client/lifeHallDetail', launch },
  {
    page: 'Client/caseCenterDetails',
    name: 'vr',
    launch,
    after: async ({ view, page }) => {
      await view.getByRole('button', { name: '效果' }).click()
      await page.locator('iframe').waitFor()
    },
  },
]
