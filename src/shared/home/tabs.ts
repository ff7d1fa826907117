import type { GlyphName } from '@/shared/icons/glyphs.ts'
import type { Session } from '@/shared/session/session.ts'

export type ClientTab = 'defaultTab' | 'Product' | 'shopHomeList' | 'caseCenter' | 'Cart' | 'Mine'
type Style = Pick<Session, 'IsUseOldCategoryListStyle'>

/** The older category page is still being written. Manufacturers that keep it have the newer one until then. */
const isOlderPageBuilt: boolean = false

/** The category page that the manufacturer keeps. */
export function categoryPage({ IsUseOldCategoryListStyle }: Style): string {
  return isOlderPageBuilt && IsUseOldCategoryListStyle ? 'ProductCategoryList' : 'ProductCategoryGoodsList'
}

export function tabPage(tab: ClientTab, style: Style): string {
  const pages: Record<ClientTab, string> = {
    defaultTab: 'index',
    Product: categoryPage(style),
    shopHomeList: 'shopHomeList',
    caseCenter: 'caseCenter',
    Cart: 'shoppingcartMain',
    Mine: 'my_brisko',
  }
  return 'Client/' + pages[tab]
}

interface Look {
  name: ClientTab
  label: string
  glyph: GlyphName
}

const looks: Look[] = [
  { name: 'defaultTab', label: '首页', glyph: 'icon-newshouye' },
  { name: 'Product', label: '分类', glyph: 'icon-newfenlei' },
  { name: 'shopHomeList', label: '店铺', glyph: 'icon-newdianpu01' },
  { name: 'caseCenter', label: '案例', glyph: 'icon-newanliweixuan1' },
  { name: 'Cart', label: '购物车', glyph: 'icon-newgouwuche1' },
  { name: 'Mine', label: '我的', glyph: 'icon-newwode' },
]

/** The ordering side's tabs. Shops are a tab in the multi-shop edition only, and cases in others that show them. */
export function clientTabs(session: Style & Pick<Session, 'IsDeliver'>, showsCases: boolean) {
  const hidden: ClientTab[] = [
    ...(session.IsDeliver ? [] : (['shopHomeList'] as const)),
    ...(session.IsDeliver || !showsCases ? (['caseCenter'] as const) : []),
  ]
  return looks
    .filter((tab) => !hidden.includes(tab.name))
    .map((tab) => ({ ...tab, page: tabPage(tab.name, session) }))
}
