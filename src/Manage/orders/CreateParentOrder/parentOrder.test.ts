import { expect, test } from 'vitest'
import type { StaffOrderLine } from '@/platform/staffOrder.ts'
import { firstMethod, GetDetailInfo, passedOn } from './parentOrder.ts'

test.each([
  ['b c', '', 'c'],
  ['b c', 'a', 'a'],
  ['b', 'gone', ''],
])('with the defaults "%s" and "%s" from the last order, "%s" holds', (defaults, last, id) => {
  const methods = ['a', 'b', 'c'].map((one) => ({ IdStr: one, Name: one, IsDefault: defaults.includes(one) }))
  expect(firstMethod(methods, last)).toBe(id)
})

test('gifts and lines without an id are not passed on', () => {
  const line = { IdStr: '1', ProductIdStr: 'P1', OrderCount: 2, UnitName: '套', UnitId: 'U', Conversion: 1 }
  const lines = [line, { ...line, IsGift: true }, { ...line, IdStr: '0' }] as StaffOrderLine[]
  expect(GetDetailInfo(passedOn(lines))).toEqual([
    { ProductId: 'P1', UnitCount: '2', UnitName: '套', Remark: '', UnitId: 'U', Conversion: '1' },
  ])
})
