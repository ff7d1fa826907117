import { curtain, presale } from '../../demo/samples.ts'
import type { Shot } from '../shots.ts'

const as = 'guest-1001'

export const shots: Shot[] = [
  { page: 'nologin/indexAppmain', as },
  { page: 'nologin/index', as },
  { page: 'nologin/ProductCategoryList', as },
  { page: 'nologin/ProductList_mobile', as },
  { page: 'nologin/search_page', as },
  { page: 'nologin/ProductInfo_mobile', as, launch: { Pid: curtain } },
  { page: 'nologin/ProductInfo_mobile', name: 'presale', as, launch: { Pid: presale } },
  { page: 'nologin/my_brisko', as },
  { page: 'nologin/shoppingcartMain', as },
  { page: 'nologin/shoppingcartSub', as },
]
