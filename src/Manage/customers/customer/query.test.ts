/*
 * Checks how the asked state becomes request fields, and which filters count as set.
 */
import { expect, it } from 'vitest'
import { countFilters, newAsked, noFilters, queryOf } from './query.ts'

it('asks with nothing but the defaults at first', () => {
  expect(queryOf(newAsked(), 1, false)).toMatchObject({
    CustomerId: '',
    isCoo: '',
    areaId: '',
    MemberState: '0',
    AreaName: '全国',
    AreaType: 1,
    type: 1,
  })
  // AuditState is spread in only when the third argument is true.
  expect(queryOf(newAsked(), 1, false)).not.toHaveProperty('AuditState')
})

it('keeps a picked city to the customers there, and the order to the own ones', () => {
  const asked = { ...newAsked(), city: { id: '7131', name: '杭州' }, sort: 'ThisMonthGMV desc' as const }
  expect(queryOf({ ...asked, scope: 2 }, 1, false)).toMatchObject({ areaId: '7131', AreaName: '杭州' })
  // Scope 3 drops the city's id although one is picked, and type 2 blanks the order.
  expect(queryOf({ ...asked, scope: 3 }, 2, false)).toMatchObject({ areaId: '', orderBy: '' })
})

it('counts the answers that narrow the list', () => {
  const area = { id: '7101', name: '华东大区' }
  // Both differ from noFilters, where the area is empty and MemberState is "0", hence 2.
  expect(countFilters({ ...noFilters(), area, MemberState: '1' })).toBe(2)
})
