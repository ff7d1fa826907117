/*
 * Works out which tabs a buying side has and which page each one leads to. `sideTabs` takes the
 * side's list from `tabsOf`, drops the tabs that the session or `showsCases` rules out, and joins
 * label and glyph from `looks` by name. Nothing is kept between calls, so the result follows the
 * session that is passed in.
 */
import type { Side } from '@/phone/address.ts'
import type { GlyphName } from '@/shared/icons/glyphs.ts'
import type { Session } from '@/shared/session/session.ts'

export type TabName =
  'defaultTab' | 'Product' | 'shopHomeList' | 'caseCenter' | 'Cart' | 'attention_shop' | 'Mine'
type Style = Pick<Session, 'IsUseOldCategoryListStyle'>

/** The category page that the manufacturer keeps. */
export function categoryPage({ IsUseOldCategoryListStyle }: Style): string {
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
  attention_shop: { label: '关注', glyph: 'icon-newdianpu01' },
  Mine: { label: '我的', glyph: 'icon-newwode' },
}

/** The tabs of each side where goods are bought, from the left, with their pages. */
const tabsOf: Partial<Record<Side | '', (style: Style) => [TabName, string][]>> = {
  Client: (style) => [
    ['defaultTab', 'index'],
    ['Product', categoryPage(style)],
    ['shopHomeList', 'shopHomeList'],
    ['caseCenter', 'caseCenter'],
    ['Cart', 'shoppingcartMain'],
    ['Mine', 'my_brisko'],
  ],
  // Only `Client` follows the category style; this side and `nologin` ignore the argument and lead
  // to `ProductCategoryList`.
  Shop: () => [
    ['defaultTab', 'index'],
    ['Product', 'ProductCategoryList'],
    ['Cart', 'shoppingcartMain'],
    ['attention_shop', 'attention_shop'],
    ['Mine', 'join_mywork'],
  ],
  nologin: () => [
    ['defaultTab', 'index'],
    ['Product', 'ProductCategoryList'],
    ['Cart', 'shoppingcartMain'],
    ['Mine', 'my_brisko'],
  ],
}

/** Shops are a tab in the multi-shop edition only, and cases in others that show them. */
export function sideTabs(
  side: Side | '',
  session: Style & Pick<Session, 'IsDeliver'>,
  showsCases: boolean,
): Tab[] {
  // The two tabs exclude each other: with `IsDeliver` the cases go, without it the shops do.
  // `Client` thus has five of its six tabs, or four when neither applies.
  const hidden: TabName[] = [
    ...(session.IsDeliver ? [] : (['shopHomeList'] as const)),
    ...(session.IsDeliver || !showsCases ? (['caseCenter'] as const) : []),
  ]
  // A side without a list, such as "", yields no tabs. `Cart` on `Shop` becomes
  // "Shop/shoppingcartMain".
  return (tabsOf[side]?.(session) ?? [])
    .filter(([name]) => !hidden.includes(name))
    .map(([name, page]) => ({ name, ...looks[name], page: `${side}/${page}` }))
}
