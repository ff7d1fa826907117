import type { CategoryNode } from '@/platform/goodsLists.ts'
import { childrenOf } from './categories.ts'

interface TileGroup {
  /** Stands above its tiles and leads to all of them. */
  head?: CategoryNode
  tiles: CategoryNode[]
}

/** What lies below a first-level category. A category with nothing below it is a tile itself. */
export function tileGroups(first: CategoryNode | undefined): TileGroup[] {
  if (!first) return []
  const children = childrenOf(first)
  if (first.isChild !== 'True') return [{ tiles: children.length ? children : [first] }]
  return children.map((second) => {
    const tiles = childrenOf(second)
    return tiles.length ? { head: second, tiles } : { tiles: [second] }
  })
}

/** A category's own picture, or else the one of its goods. */
export function pictureOf({ originalCategoryImg, originalCategoryImgUrl, categoryImgUrl }: CategoryNode) {
  const hasOwn = originalCategoryImg && originalCategoryImg !== 'Null'
  return hasOwn ? originalCategoryImgUrl : categoryImgUrl
}

/** A category's picture in the manufacturer's own tree, where only "Null" says that it has none. */
export const categoryPicture = (node: CategoryNode): string | undefined =>
  node.originalCategoryImg === 'Null' ? node.categoryImgUrl : node.originalCategoryImgUrl
