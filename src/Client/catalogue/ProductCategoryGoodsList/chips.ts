import type { CategoryNode } from '@/platform/goodsLists.ts'
import { childrenOf } from '@/shared/product/categories.ts'

export interface Chip {
  id: string
  name: string
}

const few = 7

/** The third level of a category, above its goods: "全部" for the category itself, then its children. */
export function chipsOf(category: CategoryNode): Chip[] {
  const children = childrenOf(category).map(({ id, name }) => ({ id, name }))
  return children.length > 1 ? [{ id: category.id, name: '全部' }, ...children] : children
}

/** Many chips are folded behind "更多", which never hides a single one. */
export function shownChips(chips: Chip[], isUnfolded: boolean): Chip[] {
  return isUnfolded || !canFold(chips) ? chips : chips.slice(0, few + 1)
}

export function canFold(chips: Chip[]): boolean {
  return chips.length > few + 2
}
