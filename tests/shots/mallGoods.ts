import { curtain, flashSaleAhead, presale } from '../../demo/samples.ts'
import type { Shot } from '../shots.ts'

const stored = { TRpids: [curtain, presale, flashSaleAhead].join() }
/** Their seller hides prices. */
const as = 'guest-3002'

export const shots: Shot[] = [
  { page: 'Shop/index', name: 'hidden', as },
  { page: 'Shop/index', name: 'customer', as: 'kehu' },
  { page: 'Shop/ProductList_mobile', as: 'kehu', stored },
  { page: 'Shop/ProductList_mobile', name: 'visitor', stored },
  { page: 'Shop/ProductInfo_mobile', as: 'kehu', launch: { Pid: curtain } },
  { page: 'Shop/ProductInfo_mobile', name: 'visitor', launch: { Pid: curtain } },
  { page: 'Shop/ProductInfo_mobile', name: 'distributor', as: 'fenxiao', launch: { Pid: presale } },
  { page: 'Shop/ProductList_mobile', name: 'hidden', as, stored },
  {
    page: 'Shop/ProductList_mobile',
    name: 'hidden-grid',
    as,
    after: ({ view }) => view.getByRole('button', { name: /^显示为/ }).click(),
  },
  {
    page: 'Shop/ProductList_mobile',
    name: 'hidden-specs',
    as,
    after: async ({ page, view }) => {
      await view.getByRole('button', { name: '加入购物车' }).first().click()
      await page.getByText('登录后查看价格').first().waitFor()
    },
  },
  {
    page: 'Shop/ProductList_mobile',
    name: 'menu',
    after: ({ view }) => view.getByRole('button', { name: '筛选', exact: true }).click(),
  },
  { page: 'Shop/ProductList_mobile_shop', stored },
  { page: 'Shop/ProductList_mobile_shop', name: 'customer', as: 'kehu', stored },
  { page: 'Shop/ProductInfo_mobile', name: 'hidden', as, launch: { Pid: curtain } },
  { page: 'Shop/ProductInfo_mobile', name: 'hidden-sale', as, launch: { Pid: flashSaleAhead } },
  {
    page: 'Shop/ProductInfo_mobile',
    name: 'share',
    launch: { Pid: curtain },
    after: async ({ view }) => {
      await view.getByRole('button', { name: '分享', exact: true }).click()
      await view.getByRole('img', { name: /海报$/ }).waitFor()
    },
  },
]
