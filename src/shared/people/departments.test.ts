/*
 * Checks how deep the department rows go, using a single chain one level deeper than is shown.
 */
import { expect, it } from 'vitest'
import type { DepartmentNode } from '@/platform/staff.ts'
import { departmentRows } from './departments.ts'

it('five levels of departments are shown, and the lowest open nothing', () => {
  const chain = (depth: number): DepartmentNode => ({
    id: `${depth}`,
    name: `部门${depth}`,
    menus: depth < 6 ? [chain(depth + 1)] : [],
  })
  const rows = departmentRows([chain(1)])
  expect(rows.map(({ id }) => id)).toEqual(['', '1', '2', '3', '4', '5'])
  // The first row is the whole company, which never opens. Department 5 has a child, but with four
  // departments above it 4 + 1 < 5 fails.
  expect(rows.map(({ opens }) => opens)).toEqual([false, true, true, true, true, false])
  expect(rows.at(-1)?.above).toEqual(['1', '2', '3', '4'])
})
