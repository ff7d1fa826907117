import { GetShopInfo } from '../../src/platform/DeliverShop.ts'
import type { Client } from '../client.ts'
import type { Shot } from '../shots.ts'

const tap =
  (name: string) =>
  ({ view }: Client) =>
    view.getByRole('button', { name, exact: true }).click()

const shop = { as: 'liancai', launch: { storeId: '3101' } }

export const shots: Shot[] = [
  { page: 'Client/shopHome', ...shop },
  { page: 'Client/shopHome', name: 'lamps', as: 'liancai', launch: { storeId: '3102' } },
  { page: 'Client/shopHome', name: 'products', ...shop, after: tap('商品') },
  {
    page: 'Client/shopHome',
    name: 'sorts',
    ...shop,
    after: async (client) => {
      await tap('商品')(client)
      await client.view.getByRole('article').nth(3).scrollIntoViewIfNeeded()
      await tap('显示为一行一个')(client)
      await tap('销量')(client)
    },
  },
  { page: 'Client/shopHome', name: 'categories', ...shop, after: tap('分类') },
  { page: 'Client/shopHome', name: 'bare', as: 'liancai', launch: { storeId: '3104' } },
  {
    page: 'Client/shopHome',
    name: 'banned',
    ...shop,
    before: (platform) =>
      platform.answer(
        GetShopInfo,
        {
          Result: true,
          BizData: { ShopAffiDataId: '3101', ShopName: '绒栖布艺馆', IsConcern: false, IsBan: true },
        },
        Infinity,
      ),
  },
  { page: 'Client/shopInfo', ...shop },
  { page: 'Client/shopHomeProductList', as: 'liancai', launch: { acId: '3102' } },
  { page: 'Client/shopHomeList', as: 'liancai' },
  { page: 'Client/shopHomeList', name: 'rows', as: 'liancai', after: tap('显示为一行一个') },
  { page: 'Client/shopHomeList', name: 'filter', as: 'liancai', after: tap('筛选') },
  { page: 'Client/shopHomeFollow', as: 'liancai' },
  {
    page: 'Client/shopHomeFollow',
    name: 'none',
    as: 'liancai',
    before: ({ state }) => state.followedShops.clear(),
  },
]
