import { existsSync, readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { expect, test } from 'vitest'
import { sides, type Side } from '../src/phone/address.ts'
import type { View } from '../src/phone/view.ts'
import { stepPage, type Step } from '../src/shared/steps/steps.ts'
import { findPages } from './pages.ts'

/** Links to pages that not every side has, and what keeps them from being followed elsewhere. "*" is all of a file. */
const guarded: Record<string, [pages: string, why: string]> = {
  'Client/address/parts/addressAnswer.ts': [
    'integral_confirmation join_mywork my_brisko wholeHouseInfo',
    'the address book goes back to the page that asked',
  ],
  'Client/mine/company_info.vue': ['dataAuthentication', 'nobody is reviewed in the open mall'],
  'Client/money/user_my_savings.vue': ['depositSettings', 'the open mall shows the deposit as a whole'],
  'Client/orders/order_info.vue': ['varlenAddress', 'see hasOrderExtras'],
  'Client/orders/order_info/OrderOptions.vue': ['orderLogistic', 'the same'],
  'Client/catalogue/ProductList_mobile/GuideButton.vue': ['aiShoppingGuide', 'only customers see the button'],
  'Client/messages/messages_content.vue': ['join_mywork my_brisko', 'chosen by side'],
  'shared/address/addressBook.ts': ['rec_address', 'staff choose an address in a sheet'],
  'shared/address/openCustomerAddresses.ts': ['reciveAddress', 'the addresses of somebody else: for staff'],
  'shared/cart/openCart.ts': ['cartList shoppingcartSub', 'staff go to the cart of their customer'],
  'shared/confirm/order/useSendOrder.ts': ['submit_order', 'staff go on with the order itself'],
  'shared/confirm/order/useLastQuestions.ts': ['weix_register_binding', 'staff need no phone number'],
  'shared/detail/DetailPromotion.vue': ['order_promotion_details', 'staff are not led there'],
  'shared/detail/useDetailActions.ts': ['canvasMatch', 'see side.ts'],
  'kit/home/tabs.ts': ['*', 'each side has its own tabs'],
  'shared/matches/useMatches.ts': ['recommendProductList', 'only customers are offered matches'],
  'shared/notice/useSystemNotice.ts': ['my_brisko myWorkplace', 'chosen by side'],
  'shared/orders/detail/OrderFacts.vue': [
    'collectionRecord order_goods releaseRecord user_pay_info',
    'its seller sees other pages',
  ],
  'shared/pay/PayTabs.vue': [
    'attention_shop caseCenter join_in_lead shopHomeList',
    'each side has its own tabs',
  ],
  'shared/pay/afterPayment.ts': [
    'my_order orderDetail user_topup_result',
    'staff go on with the order itself',
  ],
  'shared/presale/usePresellList.ts': ['preSaleCart', 'only customers order for a presale'],
  'shared/product/MemberBanner.vue': ['myMemberContent', 'only customers are invited'],
  'shared/goodsList/FilterBar.vue': ['ProductList_mobile_shop', 'only visitors of the mall come by a link'],
  'shared/steps/openProductList.ts': ['ProductList_mobile', 'staff name their list'],
  'shared/product/search/flags.ts': [
    'DistributionMoreProductList preSaleGoodsList preSaleOrderDetails ProductList_mobile_shop proPromotionMain salesPresellList sellInAdvance shopHomeProductList',
    'each list names itself when it asks for a search',
  ],
  'shared/promotions/ActivityPage.vue': ['order_promotion', 'staff look for an activity elsewhere'],
  'shared/service/useOnlineService.ts': ['onlineService', 'see side.ts'],
  'shared/shop/openShop.ts': ['shopHome', 'see hasShopPages'],
}

/** Files whose links guests can't follow, and what sees to that. */
const closedToGuests: Record<string, string> = {
  'Client/catalogue/ProductCategoryList/OlderCategories.vue': 'only distributors come from their list',
  'Client/catalogue/column/packages.ts': 'only customers are offered packages',
  'Client/home/index/HomeHelpers.vue': 'only customers see it',
  'Client/home/index/useStartNotices.ts': 'only customers are told',
  'shared/cart/openConfirmation.ts': 'whoever buys is asked for an account first',
  'shared/detail/DetailPromotion.vue': 'the promotion is only named',
  'shared/device/openScanner.ts': 'see SearchPage.vue',
  'shared/floors/link.ts': 'all links lead to the list of goods, see onlyGoods',
  'shared/outside/showSite.ts': 'the same',
  'shared/mine/menu.ts': 'every entry asks for an account',
  'shared/product/searchByPicture.ts': 'only customers see it',
}

/** Files whose links visitors of the open mall can't follow, and what sees to that. */
const closedToMall: Record<string, string> = {
  'shared/device/openScanner.ts': 'see SearchPage.vue',
  'Client/catalogue/ProductCategoryList/OlderCategories.vue': 'only distributors come from their list',
  'Client/catalogue/column/packages.ts': 'only the ordering side offers packages',
  'Client/home/index/HomeHelpers.vue': 'only the ordering side has them',
  'Client/home/index/useStartNotices.ts': 'the same',
  'shared/floors/link.ts': 'see inOpenMall',
  'shared/product/searchByPicture.ts': 'only the ordering side has it',
}
const closedOn: Partial<Record<Side, Record<string, string>>> = {
  nologin: closedToGuests,
  Shop: closedToMall,
}

const root = 'src'
const pages = findPages(root)
const built = new Set(pages.map(({ page }) => page))
/** Names of pages that the sources also use as plain words, or as a key of the storage. */
const plainWords = ['goods', 'index', 'login', 'share', 'customer', 'customerInfo']
const names = new Set(
  pages.map(({ page }) => page.split('/').pop()!).filter((name) => !plainWords.includes(name)),
)

const named = /(['"`])((?:(?:Client|Manage|Supplier|Shop|nologin)\/)?[A-Za-z]\w+)\1/g
/** The code before a page's name where it is opened, whether there is such a page or not. */
const leads = /(?:\bview\.(?:open|load|prepare|restart)\(|\bopenAnew\(view, |\bpage: )$/
/** The code before a page's name where nothing is opened: the id of a view, a type, a comparison. */
const only = /(?:viewId\(|\w<|[!=]==? |\| |\w=|\.on\(|\bfrom: |\bfor \(const \w+ of \[.*)$/

/** The pages that a source leads to, and the steps of an order, as they are written there. */
function doorsIn(source: string): { pages: string[]; steps: Step[] } {
  const found = new Set<string>()
  const code = source.replace(/\/\*[^]*?\*\/|^\s*\/\/.*$|^import .*$/gm, '')
  for (const line of code.split('\n')) {
    for (const match of line.matchAll(named)) {
      const [before, name] = [line.slice(0, match.index), match[2]!]
      if (leads.test(before) || (names.has(name) && !only.test(before))) found.add(name)
    }
  }
  const steps = [...code.matchAll(/\b(?:openStep|stepPage)\(view, '(\w+)'/g)].map(([, step]) => step as Step)
  return { pages: [...found], steps }
}

function importsOf(file: string): string[] {
  const source = readFileSync(join(root, file), 'utf8')
  return [...source.matchAll(/(?:^(?:import|export) (?!type)[^;'"]*?|\bimport\()'([^']+)'/gm)]
    .map(([, from = '']) => (from.startsWith('@/') ? from.slice(2) : join(dirname(file), from)))
    .filter((path) => /\.(ts|vue)$/.test(path) && existsSync(join(root, path)))
}

/** All sources that the pages of a side are made of. */
function sourcesOf(side: Side): Set<string> {
  const files = new Set(pages.filter(({ page }) => page.startsWith(`${side}/`)).map(({ file }) => file))
  for (const file of files) importsOf(file).forEach((one) => files.add(one))
  return files
}

/**
 * Each side has its own pages for the steps of an order, so a step is checked where a file asks for it, not in this
 * table.
 */
const table = 'shared/steps/steps.ts'

test.each(sides)('every door on the side %s leads to a page', (side) => {
  const view = { page: `${side}/` } as View
  const nowhere = [...sourcesOf(side)].flatMap((file) => {
    if (file === table || file in (closedOn[side] ?? {})) return []
    const { pages, steps } = doorsIn(readFileSync(join(root, file), 'utf8'))
    return [...pages, ...steps.map((step) => stepPage(view, step))]
      .filter((name) => !guarded[file]?.[0].split(' ').some((one) => one === name || one === '*'))
      .map((name) => (name.includes('/') || name === 'login' ? name : `${side}/${name}`))
      .filter((page) => !built.has(page))
      .map((page) => `src/${file} leads to ${page}.html, which isn't there`)
  })
  expect([...new Set(nowhere)].sort()).toEqual([])
})
