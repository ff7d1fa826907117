/** What a tree of the platform is made of: departments, categories of goods. */
export interface TreeNode {
  id: string
  name: string
  menus?: readonly TreeNode[] | ''
}

export interface TreeRow {
  id: string
  name: string
  /** 0 for the top. */
  depth: number
  /** Whether there are rows below it. */
  opens: boolean
  /** The rows above it, the nearest last. */
  above: readonly string[]
}

const depths = 5

/** Some platforms send `null` among the nodes. */
const realNodes = (nodes: TreeNode['menus']): TreeNode[] => (nodes || []).filter(Boolean)

/** A tree as rows; the first, `whole`, stands for all of it. Below the fifth level none is shown. */
export function treeRows(nodes: TreeNode['menus'], whole: string): TreeRow[] {
  const rows = (level: readonly TreeNode[], above: readonly string[]): TreeRow[] =>
    level.flatMap(({ id, name, menus }) => {
      const below = above.length + 1 < depths ? realNodes(menus) : []
      const row = { id, name, depth: above.length, opens: below.length > 0, above }
      return [row, ...rows(below, [...above, id])]
    })
  return [{ id: '', name: whole, depth: 0, opens: false, above: [] }, ...rows(realNodes(nodes), [])]
}
