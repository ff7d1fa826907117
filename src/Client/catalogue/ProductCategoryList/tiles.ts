import type { CategoryNode } from '@/platform/goods.ts'
import { childrenOf } from '@/shared/product/categories.ts'

export interface TileBlock {
  /** The second level, where its own categories stand below it. */
  heading?: CategoryNode
  tiles: CategoryNode[]
}

/** What stands beside a first-level category: the lowest categories as tiles, at least the category itself. */
export function tileBlocks(first: CategoryNode): TileBlock[] {
  const children = childrenOf(first)
  if (!children.length) return [{ tiles: [first] }]
  if (first.isChild !== 'True') return [{ tiles: children }]
  return children.map((child) => {
    const tiles = childrenOf(child)
    return tiles.length ? { heading: child, tiles } : { tiles: [child] }
  })
}
