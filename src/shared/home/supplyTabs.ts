/*
 * Lists the supply side's tabs as fixed data, which `useSupplyTabs` copies and gives a badge. The
 * count of assigned customers is matched by the name `Menucustomer`, so the two have to change
 * together.
 */
import type { GlyphName } from '@/shared/icons/glyphs.ts'

export type SupplyTab = 'Menuhome' | 'Menuorder' | 'Menucustomer' | 'Menugoods' | 'Menuinformation'

/** The tabs of the supply side, from the left, with their pages. */
export const supplyTabs: { name: SupplyTab; label: string; page: string; glyph: GlyphName }[] = [
  { name: 'Menuhome', label: '首页', page: 'Manage/index', glyph: 'icon-homepage' },
  { name: 'Menuorder', label: '订单', page: 'Manage/orderList', glyph: 'icon-activity' },
  { name: 'Menucustomer', label: '客户', page: 'Manage/customer', glyph: 'icon-group' },
  { name: 'Menugoods', label: '商品', page: 'Manage/goods', glyph: 'icon-tasklist' },
  { name: 'Menuinformation', label: '我的', page: 'Manage/myWorkplace', glyph: 'icon-mine' },
]
