import type { Shot } from '../shots.ts'

const launch = { houseId: '6301' }

export const shots: Shot[] = [
  { page: 'Client/lifeHallList' },
  {
    page: 'Client/lifeHallList',
    name: 'styles',
    after: async ({ view }) => {
      await view.getByRole('button', { name: '风格' }).click()
      await view.getByRole('option', { name: '奶油风' }).waitFor()
    },
  },
  { page: 'Client/lifeBannerDetail', launch: { id: '7901' } },
  {
    page: 'Client/lifeBannerDetail',
    name: 'share',
    launch: { id: '7901' },
    after: async ({ view, page }) => {
      await view.getByRole('button', { name: '分享' }).click()
      await page.getByRole('img', { name: '海报分享海报' }).waitFor()
    },
  },
  { page: 'Client/wholeHousePackage' },
  {
    page: 'Client/wholeHousePackage',
    name: 'styles',
    launch: { styleId: '2' },
    after: async ({ view }) => {
      await view.getByRole('button', { name: '奶油风', exact: true }).click()
      await view.getByRole('option', { name: '全部' }).waitFor()
    },
  },
  { page: 'Client/wholeHouseInfo', launch },
  {
    page: 'Client/wholeHouseInfo',
    name: 'extras',
    launch,
    after: async ({ view }) => {
      await view.getByRole('checkbox').last().scrollIntoViewIfNeeded()
      await view.getByRole('checkbox').last().click()
    },
  },
  {
    page: 'Client/wholeHouseInfo',
    name: 'address',
    launch,
    after: async ({ view, page }) => {
      await view.getByRole('button', { name: /提交订单/ }).click()
      await page.getByText('收货地址：').waitFor()
    },
  },
  { page: 'Client/wholeHouseInfo', name: 'none', launch: { houseId: '1' } },
]
