import type { DepartmentNode } from '@/platform/staff.ts'

export interface DepartmentRow {
  id: string
  name: string
  /** 0 for the top. */
  depth: number
  /** Has departments below it that are shown. */
  opens: boolean
  /** The departments above it, the nearest last. */
  above: readonly string[]
}

const depths = 5

/** The departments as rows, the whole company first. Below the fifth level none is shown. */
export function departmentRows(menus: readonly DepartmentNode[]): DepartmentRow[] {
  const rows = (nodes: readonly DepartmentNode[], above: readonly string[]): DepartmentRow[] =>
    nodes.flatMap(({ id, name, menus = [] }) => {
      const opens = menus.length > 0 && above.length + 1 < depths
      return [{ id, name, depth: above.length, opens, above }, ...(opens ? rows(menus, [...above, id]) : [])]
    })
  return [{ id: '', name: '全公司', depth: 0, opens: false, above: [] }, ...rows(menus, [])]
}
