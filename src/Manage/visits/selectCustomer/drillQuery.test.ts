/*
 * Checks how the launch parameters of a report's figure become a customer query: under which names
 * the dates are passed on, and whose id stands in `StaffId` when no salesman is named.
 */
import { expect, it } from 'vitest'
import { LaunchReader } from '@/phone/launch.ts'
import { drillQuery } from './drillQuery.ts'

const ordinary = {
  dbkey: 'db1',
  manufacturersId: '1001',
  SystemUserId: '3003',
  LogingType: 3,
  IsOrdinaryStaff: true,
} as const

it('takes over what a figure of the reports counts', () => {
  const figure = 'searchStaffId=3003&AreaId=7101&isCoo=1&type=3&startDate=2026-07-01&endDate=2026-07-31'
  const common = { StaffId: '3003', areaId: '7101', isCoo: '1', type: 3 }
  const leading = { ...ordinary, IsOrdinaryStaff: false }
  // The comparison is exact: an empty `SearchDepartmentId` in the query would fail it, as the
  // launch names no department.
  expect(drillQuery(new LaunchReader(`?${figure}&isAdd=false`), leading)).toEqual({
    ...common,
    startDate: '2026-07-01',
    endDate: '2026-07-31',
  })
  expect(drillQuery(new LaunchReader(`?${figure}&isAdd=true`), leading)).toEqual({
    ...common,
    cooStartDate: '2026-07-01',
    cooEndDate: '2026-07-31',
  })
  // Without a named salesman, only ordinary staff are limited to their own customers.
  const board = new LaunchReader('?isNewCrm=true&SearchDepartmentId=7201')
  expect(drillQuery(board, leading)).toMatchObject({ StaffId: '', SearchDepartmentId: '7201' })
  expect(drillQuery(board, ordinary)).toMatchObject({ StaffId: '3003' })
  // Without `isNewCrm` the account's own id is used, even for one that isn't ordinary staff.
  expect(drillQuery(new LaunchReader(''), leading)).toMatchObject({ StaffId: '3003' })
})
