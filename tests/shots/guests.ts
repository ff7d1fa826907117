import { curtain, presale } from '../../demo/samples.ts'
import type { Shot } from '../shots.ts'

const as = 'guest-1001'

export const shots: Shot[] = [
  { page: 'nologin/indexAppmain', as },
  { page: 'Shop/index', as },
  { page: 'Shop/ProductCategoryList', as },
  { page: 'Shop/login', as, launch: { mid: '1001', cid: '1001' } },
  { page: 'nologin/index', as },
  { page: 'nologin/ProductCategoryList', as },
  { page: 'nologin/ProductCategoryGoodsList', as },
  { page: 'nologin/ProductList_mobile', as },
  { page: 'nologin/search_page', as },
  { page: 'nologin/ProductInfo_mobile', as, launch: { Pid: curtain } },
  { page: 'nologin/ProductInfo_mobile', name: 'presale', as, launch: { Pid: presale } },
  {
    page: 'nologin/ProductInfo_mobile',
    name: 'share',
    as,
    launch: { Pid: curtain },
    after: async ({ view }) => {
      await view.getByRole('button', { name: '分享', exact: true }).click()
      await view.getByRole('img', { name: /海报$/ }).waitFor()
    },
  },
  { page: 'nologin/ProductInfo_mobile', name: 'dealer', as: 'guest-3002', launch: { Pid: curtain } },
  { page: 'nologin/index', name: 'shops', as: 'guest-1002' },
  { page: 'nologin/my_brisko', as },
  { page: 'nologin/shoppingcartMain', as },
  { page: 'nologin/shoppingcartSub', as },
]
