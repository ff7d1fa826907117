import { curtain, kehu, partPaidOrder } from '../../demo/samples.ts'
import type { Shot } from '../shots.ts'

const as = 'changjia'
const cid = kehu

export const shots: Shot[] = [
  { page: 'Manage/custorOders', as, launch: { cid } },
  {
    page: 'Manage/custorOders',
    name: 'filters',
    as,
    launch: { cid },
    after: ({ view }) => view.getByRole('button', { name: '筛选' }).click(),
  },
  { page: 'Manage/searchPage', as, launch: { cid } },
  {
    page: 'Manage/searchPage',
    name: 'typing',
    as,
    launch: { cid },
    after: ({ view }) => view.getByPlaceholder('搜索商品').fill('窗帘'),
  },
  {
    page: 'Manage/selectGoods',
    as,
    launch: { cid, orderid: partPaidOrder },
    after: async ({ view }) => {
      await view.getByRole('checkbox').nth(1).click()
    },
  },
  {
    page: 'Manage/selectGoods',
    name: 'specification',
    as,
    launch: { cid, orderid: partPaidOrder },
    after: ({ view }) => view.getByRole('button', { name: '更换单位' }).first().click(),
  },
  { page: 'Manage/productDetails', as, launch: { cid, Pid: curtain } },
  { page: 'Manage/goodsPromotion', as, launch: { cid, acId: '7001' } },
  { page: 'Manage/shoppingCart', as, launch: { cid } },
  { page: 'Manage/orderConfirmation', as, launch: { cid } },
]
