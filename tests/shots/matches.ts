import { GetPartMatchInfo } from '../../src/platform/Product.ts'
import type { Shot } from '../shots.ts'

const rod = { Pid: '1001001', unitNumber: '3' }
const cover = '1003901'

export const shots: Shot[] = [
  { page: 'Client/recommendProductList', launch: rod },
  { page: 'Client/recommendProductList', name: 'recommended', launch: { Pid: '1007401' } },
  {
    page: 'Client/recommendProductList',
    name: 'spec',
    launch: rod,
    after: async ({ view, page }) => {
      await view.getByRole('button', { name: '选规格' }).first().click()
      await page.getByText('已选择').waitFor()
    },
  },
  { page: 'Client/recommendProductList', name: 'none', launch: { Pid: '1004701' } },
  {
    page: 'Client/recommendProductList',
    name: 'refused',
    launch: rod,
    before: (platform) =>
      platform.answer(GetPartMatchInfo, { Result: false, Message: '商品已下架' }, Infinity),
  },
  {
    page: 'Client/ProductInfo_mobile',
    name: 'matches',
    launch: { Pid: cover },
    after: async ({ view }) => view.getByRole('region', { name: '搭配商品' }).scrollIntoViewIfNeeded(),
  },
  {
    page: 'Client/ProductList_mobile',
    name: 'accessories',
    launch: { proname: '灯芯绒抱枕套', isinitproductlistpage: 'false' },
    after: async ({ view, page }) => {
      await view.getByRole('button', { name: '加入购物车' }).first().click()
      await page.getByRole('complementary', { name: '搭配提示' }).waitFor()
    },
  },
]
