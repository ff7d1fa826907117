import type { Shot } from '../shots.ts'

const fixed = { wid: '6101' }
const linked = { wid: '6201' }

export const shots: Shot[] = [
  { page: 'Client/fixPricePackageList' },
  {
    page: 'Client/fixPricePackageList',
    name: 'styles',
    launch: { categoryId: '6001' },
    after: async ({ view }) => {
      await view.getByRole('button', { name: '客厅', exact: true }).click()
      await view.getByRole('option', { name: '餐厅' }).waitFor()
    },
  },
  { page: 'Client/fixPricePackage', launch: fixed },
  {
    page: 'Client/fixPricePackage',
    name: 'spec',
    launch: fixed,
    after: async ({ view, page }) => {
      await view.getByRole('button', { name: '选购麦浪提花窗帘' }).click()
      await page.getByText('已选择').waitFor()
    },
  },
  { page: 'Client/fixPricePackageMatch', launch: { ...fixed, title: '麦浪客厅四件' } },
  {
    page: 'Client/fixPricePackageMatch',
    name: 'gone',
    launch: { wid: '6104', title: '一桌好饭' },
  },
  { page: 'Client/linkagePackage' },
  {
    page: 'Client/linkagePackage',
    name: 'share',
    after: async ({ view, page }) => {
      await view.getByRole('button', { name: '立即分享' }).first().click()
      await page.getByRole('tab', { name: '海报分享' }).click()
      await page.getByRole('img', { name: '海报分享海报' }).waitFor()
    },
  },
  { page: 'Client/linkagePackageDetails', launch: linked },
  {
    page: 'Client/linkagePackageDetails',
    name: 'swap',
    launch: linked,
    after: async ({ view, page }) => {
      await view.getByRole('button', { name: '选择商品' }).first().click()
      await page.getByRole('radio').first().waitFor()
    },
  },
  {
    page: 'Client/linkagePackageDetails',
    name: 'spec',
    launch: linked,
    after: async ({ view, page }) => {
      await view.getByRole('button', { name: /雾灰/ }).first().click()
      await page.getByText('已选择').waitFor()
    },
  },
  {
    page: 'Client/linkagePackageDetails',
    name: 'order',
    launch: linked,
    after: async ({ view, page }) => {
      await view.getByRole('button', { name: '立即购买' }).click()
      await page.getByRole('button', { name: '提交订单' }).waitFor()
    },
  },
  {
    page: 'Client/fixPricePackage',
    name: 'product',
    launch: fixed,
    after: async ({ view, page }) => {
      await view.getByRole('button', { name: '原木三脚落地灯', exact: true }).click()
      await page.getByRole('button', { name: '立即购买' }).waitFor()
    },
  },
]
