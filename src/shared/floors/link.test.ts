import { expect, test, vi } from 'vitest'
import { floorLink, type LinkPlace, type LinkTarget } from './link.ts'
import { originCookie } from './openSite.ts'

vi.mock('@/phone/dialogs.ts', () => ({ toast: vi.fn() }))

const home: LinkPlace = {
  useport: true,
  IsDeliver: false,
  IsUseOldCategoryListStyle: false,
  IsShowPackageStyleList: true,
}
const shops: LinkPlace = { ...home, IsDeliver: true }
const ofShop: LinkPlace = { ...shops, storeFloodId: '3101' }
const mall: LinkPlace = { ...home, useport: false }
const guests: LinkPlace = { ...home, onlyGoods: true }

/** Writes the link as a URL, to compare it. */
function link(Type: number, ItemIdStr: string, place = home, more: Partial<LinkTarget> = {}): string {
  const made = floorLink({ Type, ItemIdStr, ...more }, place)
  if (made.kind === 'outside') return made.address
  if (made.kind === 'none') return ''
  const query = new URLSearchParams(made.launch as Record<string, string>).toString()
  return made.page + (query && '?' + query)
}

test.each<[type: number, target: string, leadsTo: string, place?: LinkPlace, more?: Partial<LinkTarget>]>([
  [0, '7', ''],
  [1, '7', 'ProductInfo_mobile?Pid=7'],
  [1, '0', 'ProductInfo_mobile?Pid='],
  [2, '7', 'ProductList_mobile?CategoryId=7'],
  [2, '7', 'shopHomeProductList?CategoryId=7&acId=3101', ofShop],
  [3, '7', 'proActivityinfo?acId=7'],
  [5, '0', 'sellInAdvance'],
  [6, '7', 'ProductList_mobile?BrandId=7'],
  [7, '7', 'shopHomeProductList?LabelId=7&acId=3101', ofShop],
  [8, '0', 'couponCenterList'],
  [9, '7', 'ProductCategoryGoodsList?Pid=7'],
  [9, '7', 'ProductCategoryList?Pid=7', { ...home, IsUseOldCategoryListStyle: true }],
  [10, '7', 'ProductList_mobile?Pid='],
  [10, '', 'shopHomeProductList?Pid=&acId=3101', ofShop],
  [11, '7', ''],
  [12, '7', 'source_material?Pid=7'],
  [13, '7', 'article_list?name=7'],
  [13, '7', 'article_list_details?name=7', home, { Value1: 'info' }],
  [14, '0', 'integral_shop'],
  [15, '0', 'canvasMatch'],
  [16, '7', ''],
  [17, '0', 'caseCenter'],
  [17, '7', 'caseCenterDetails?lefeId=7'],
  [18, '0', 'wholeHousePackage'],
  [18, '7', 'wholeHouseInfo?houseId=7'],
  [18, '7', 'wholeHousePackage?styleId=7', home, { Value1: 'style' }],
  [26, '7', ''],
  [26, '0', 'shopHomeList', shops],
  [26, '7', 'shopHome?storeId=7', shops],
  [27, '0', 'fixPricePackageCategory'],
  [27, '0', 'fixPricePackageList', { ...home, IsShowPackageStyleList: false }],
  [27, '7', 'fixPricePackage?wid=7'],
  [27, '7', 'fixPricePackageList?categoryId=7', home, { Value1: 'style' }],
  [28, '0', 'linkagePackage'],
  [28, '7', 'linkagePackageDetails?wid=7'],
  [28, '7', 'linkagePackage?categoryId=7', home, { Value1: 'style' }],
  [28, '7', 'linkagePackageCategory', home, { Value1: 'stylelist' }],
  [29, '0', 'merchantJoin'],
  [33, '7', 'shopHomeList?cid=7'],
  [34, '7', 'shopHomeList?lid=7'],
  [36, '0', 'myMemberContent'],
  [38, '0', 'user_my_savings'],
  [39, '7', ''],
  ['7' as unknown as number, '7', ''],
  // Switched off, or no longer sold.
  [17, '7', '', home, { IsNoLink: true }],
  [2, '7', 'ProductList_mobile?CategoryId=7', home, { IsNoLink: true }],
  [9, '7', '', home, { IsNoLinkProduct: true }],
  // The open mall has fewer pages.
  [13, '7', 'article_list?name=7', mall],
  [14, '0', '', mall],
  [17, '7', '', mall],
  // Guests are shown goods.
  [1, '7', 'ProductList_mobile', guests],
  [2, '7', 'ProductList_mobile?CategoryId=7', guests],
  [4, '0', 'ProductList_mobile', guests, { LinkUrl: 'example.com' }],
  [16, '7', '', guests],
])('type %s with target "%s" leads to "%s"', (type, target, leadsTo, place, more) => {
  expect(link(type, target, place, more)).toBe(leadsTo)
})

test.each([
  ['', ''],
  ['HTTP:www.example.com', 'http://www.example.com'],
  ['Https://example.com/a?b=1', 'https://example.com/a?b=1'],
  ['https:/example.com', 'https:///example.com'],
  ['example.com/?to=http://other.com', 'http://example.com/?to=http://other.com'],
  ['javascript:alert(1)', 'http://javascript:alert(1)'],
])('the outside address "%s" becomes "%s"', (LinkUrl, address) => {
  expect(link(4, '0', home, { LinkUrl })).toBe(address)
})

test.each([
  ['https://design.example.com/room?id=1', 'isjumpmobilePara=Client;path=/;domain=example.com'],
  ['https://www.example.org/', undefined],
])('A visit to %s leaves the cookie %s', (address, cookie) => {
  const sites = { openlink: 'design.example.com, tools.example.com,', cookieDomain: 'example.com' }
  expect(originCookie('Client', address, sites)).toBe(cookie)
})
