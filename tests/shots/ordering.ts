import { curtain, kehu } from '../../demo/samples.ts'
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
  { page: 'Manage/productDetails', as, launch: { cid, Pid: curtain } },
  { page: 'Manage/goodsPromotion', as, launch: { cid, acId: '7001' } },
  { page: 'Manage/shoppingCart', as, launch: { cid } },
  { page: 'Manage/orderConfirmation', as, launch: { cid } },
]
