import type { PageName } from '@/phone/pages.ts'

/** The list that a search was opened from: what the field says, and where its text goes. */
interface Searched {
  placeholder: string
  page: PageName
  /** Shops are searched by text alone. */
  scans: boolean
  /** In a browser this list waits one step back, with its unsaved changes. */
  waits?: true
}

const placeholder = '搜索商品'
const promoted: Searched = { placeholder, page: 'DistributionMoreProductList', scans: true }
const flags: Record<string, Searched> = {
  ProductList_mobile_shop: { placeholder, page: 'ProductList_mobile_shop', scans: false },
  Plist: { placeholder: '搜索促销商品', page: 'proPromotionMain', scans: true },
  slaelist: { placeholder: '搜索预售秒杀商品', page: 'sellInAdvance', scans: true },
  salesPresellList: { placeholder: '搜索预售商品', page: 'salesPresellList', scans: true },
  shopHomeProductList: { placeholder, page: 'shopHomeProductList', scans: false },
  preSaleGoodsList: { placeholder, page: 'preSaleGoodsList', scans: true },
  preSaleOrderDetails: { placeholder, page: 'preSaleOrderDetails', scans: true, waits: true },
  DistributionMoreProductList: promoted,
  // From a distributor's categories.
  dislist: promoted,
}

/** `usual`: the page that shows the results when `flag` names no list. */
export function searchedList(flag: string, usual: PageName): Searched {
  return flags[flag] ?? { placeholder, page: usual, scans: true }
}
