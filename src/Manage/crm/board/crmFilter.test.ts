/*
 * Pins down how the board's filter turns into launch parameters, days, refusals and bar widths.
 * The sample rows and filters are spread into variants, so each case shows just the fields it
 * depends on.
 */
import { expect, test } from 'vitest'
import {
  barWidths,
  customersBehind,
  noCrmFilter,
  periodRefusal,
  timeChange,
  visitsBehind,
  type CrmFilter,
} from './crmFilter.ts'

const nobody = '00000000-0000-0000-0000-000000000000'
const visits = (VisitQty: number, more = {}) => ({
  Name: '',
  DepartmentIdStr: '',
  StaffId: nobody,
  VisitQty,
  ParentVisitQty: 0,
  ...more,
})
/**
 * Department "0" counts as none in a row that has `TotalQty`, so this row names neither a salesman
 * nor a department.
 */
const customers = {
  ...visits(0),
  DepartmentIdStr: '0',
  TotalQty: 1,
  ParentTotalQty: 0,
  CooperationQty: 0,
  ParentCooperationQty: 0,
  NoCooperationQty: 1,
  ParentNoCooperationQty: 0,
}
const ofDepartment: CrmFilter = {
  ...noCrmFilter,
  member: { kind: 'department', id: '7201', name: '销售中心' },
}

test('a line that names nobody stands for whom the filter names', () => {
  expect(visitsBehind(visits(1), ofDepartment)).toMatchObject({
    searchStaffId: '',
    SearchDepartmentId: '7201',
  })
  // `type` is 2 when neither the row nor the filter names anybody, and 3 as soon as one of them
  // does.
  expect(customersBehind(customers, '', noCrmFilter)).toMatchObject({ SearchDepartmentId: '', type: 2 })
  expect(customersBehind(customers, 1, ofDepartment)).toMatchObject({ SearchDepartmentId: '7201', type: 3 })
})

test('times become days, across the end of a year', () => {
  // Months count from 0, so this is 1 January: yesterday lies in the old year, and the month so
  // far is a single day.
  const now = new Date(2027, 0, 1)
  const days = (time: CrmFilter['time']) =>
    Object.values(timeChange({ ...noCrmFilter, time, start: '2026-05-01', end: '2026-05-02' }, now))
  expect(days('2')).toEqual(['2026-12-31', '2026-12-31'])
  expect(days('3')).toEqual(['2027-01-01', '2027-01-01'])
  // The custom days are set in each case, but only time "4" lets them through.
  expect(days('4')).toEqual(['2026-05-01', '2026-05-02'])
  expect(days('0')).toEqual(['', ''])
})

test('a period of one day is one, a period backwards is none', () => {
  const period = (start: string, end: string) => periodRefusal({ ...noCrmFilter, time: '4', start, end })
  expect(period('2026-05-02', '2026-05-02')).toBeUndefined()
  expect(period('2026-05-03', '2026-05-02')).toBe('开始时间不能大于结束时间')
  expect(period('', '')).toBe('请选择开始时间')
})

test('bars are measured by the first', () => {
  expect(barWidths([visits(10), visits(5), visits(0)])).toEqual(['100.0%', '50.0%', '0.0%'])
  // A first row of 0 can't serve as the measure, so even the 5 gets no bar.
  expect(barWidths([visits(0), visits(5)])).toEqual(['0%', '0%'])
})
