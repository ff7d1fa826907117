import type { Side } from '@/phone/address.ts'
import type { PlainPage } from '@/phone/pages.ts'
import type { GlyphName } from '@/kit/icons/glyphs.ts'
import type { Session } from '@/kit/session/session.ts'

export type TabName =
  | 'defaultTab'
  | 'Product'
  | 'shopHomeList'
  | 'caseCenter'
  | 'Cart'
  | 'DistributionCenter'
  | 'attention_shop'
  | 'Mine'
  | 'Menuhome'
  | 'Menuorder'
  | 'Menucustomer'
  | 'Menugoods'
  | 'Menuinformation'
type Style = Pick<Session, 'IsUseOldCategoryListStyle'>
type Shown = Style & { inApp?: boolean; isDistributor?: boolean } & Pick<
    Session,
    'IsDeliver' | 'TarnelDeliver' | 'isGuest'
  >

/** The page of the category tab: the newer one, or the older one where the manufacturer has kept it. */
export function categoryPage({ IsUseOldCategoryListStyle }: Style) {
  return IsUseOldCategoryListStyle ? 'ProductCategoryList' : 'ProductCategoryGoodsList'
}

interface Tab {
  name: TabName
  label: string
  glyph: GlyphName
  /** "Client/my_brisko" */
  page: string
}

const looks: Record<TabName, { label: string; glyph: GlyphName }> = {
  defaultTab: { label: '首页', glyph: 'icon-newshouye' },
  Product: { label: '分类', glyph: 'icon-newfenlei' },
  shopHomeList: { label: '店铺', glyph: 'icon-newdianpu01' },
  caseCenter: { label: '案例', glyph: 'icon-newanliweixuan1' },
  Cart: { label: '购物车', glyph: 'icon-newgouwuche1' },
  DistributionCenter: { label: '分销', glyph: 'icon-group' },
  attention_shop: { label: '关注', glyph: 'icon-newdianpu01' },
  Mine: { label: '我的', glyph: 'icon-newwode' },
  Menuhome: { label: '首页', glyph: 'icon-homepage' },
  Menuorder: { label: '订单', glyph: 'icon-activity' },
  Menucustomer: { label: '客户', glyph: 'icon-group' },
  Menugoods: { label: '商品', glyph: 'icon-tasklist' },
  Menuinformation: { label: '我的', glyph: 'icon-mine' },
}

/** The tabs of each side, from the left, with their pages. */
const tabsOf: Record<Side | '', (shown: Shown) => [TabName, PlainPage][]> = {
  '': () => [],
  Client: (style) => [
    ['defaultTab', 'index'],
    ['Product', categoryPage(style)],
    ['shopHomeList', 'shopHomeList'],
    ['caseCenter', 'caseCenter'],
    ['Cart', 'shoppingcartMain'],
    ['Mine', 'my_brisko'],
  ],
  Shop: () => [
    ['defaultTab', 'index'],
    ['DistributionCenter', 'DistributionCenter'],
    ['Product', 'ProductCategoryList'],
    ['Cart', 'shoppingcartMain'],
    ['attention_shop', 'attention_shop'],
    ['Mine', 'join_mywork'],
  ],
  nologin: (shown) => [
    ['defaultTab', 'index'],
    // In the app, guests always get the older category page.
    ['Product', shown.inApp ? 'ProductCategoryList' : categoryPage(shown)],
    ['Cart', 'shoppingcartMain'],
    ['Mine', 'my_brisko'],
  ],
  Manage: () => [
    ['Menuhome', 'index'],
    ['Menuorder', 'orderList'],
    ['Menucustomer', 'customer'],
    ['Menugoods', 'goods'],
    ['Menuinformation', 'myWorkplace'],
  ],
  Supplier: () => [
    ['Menuorder', 'orderList'],
    ['Menucustomer', 'customerList'],
    ['Menuinformation', 'suplierMyWordPlace'],
  ],
}

/** The app's tab shells. The open mall has none: its tabs are pages among others. */
export const shells: Partial<Record<Side | '', string>> = {
  Client: 'Client/indexAppmain',
  nologin: 'nologin/indexAppmain',
  Manage: 'Manage/indexApp',
  Supplier: 'Supplier/indexApp',
}

/**
 * The tabs that a side shows in this session. Shops are a tab in the multi-shop edition only, and cases in others that
 * show them. Suppliers see customers where they deliver to them. Visitors of the open mall have no cart.
 */
export function sideTabs(side: Side | '', session: Shown, showsCases: boolean): Tab[] {
  const hidden: TabName[] = [
    ...(session.IsDeliver ? [] : (['shopHomeList'] as const)),
    ...(session.IsDeliver || !showsCases ? (['caseCenter'] as const) : []),
    ...(side === 'Supplier' && !session.TarnelDeliver ? (['Menucustomer'] as const) : []),
    ...(side === 'Shop' && session.isGuest ? (['Cart'] as const) : []),
    ...(session.isDistributor ? [] : (['DistributionCenter'] as const)),
  ]
  return tabsOf[side](session)
    .filter(([name]) => !hidden.includes(name))
    .map(([name, page]) => ({ name, ...looks[name], page: `${side}/${page}` }))
}
