/*
 * Checks the query for check-ins from both sides: built from the filters that a user chose, and
 * from the launch parameters of a report's figure.
 */
import { expect, it } from 'vitest'
import { LaunchReader } from '@/phone/launch.ts'
import { checkInQuery, drillQuery, noFilters } from './checkInQuery.ts'

it('names a dealer only while the customers of one are meant', () => {
  const page = { pageIndex: 2, startTime: '2026-07-01', endTime: '2026-07-09' }
  const dealer = { id: 'C3002', name: '恒美' }
  expect(checkInQuery({ ...noFilters, range: 2, dealer }, page)).toMatchObject({
    ...page,
    pageSize: 20,
    customerRange: 2,
    agencyId: 'C3002',
  })
  // The dealer is still among the filters here; range 1 alone blanks `agencyId`.
  expect(checkInQuery({ ...noFilters, range: 1, dealer }, page)).toMatchObject({
    customerRange: 1,
    agencyId: '',
  })
})

it.each(['endTime', 'endDate'])('a figure of the reports fixes the filters; its last day is %s', (name) => {
  const launch = new LaunchReader(`?startDate=2026-07-01&${name}=2026-07-09&searchStaffId=3003&AreaId=7101`)
  // Filters that the launch doesn't name come out as in `noFilters`: range 0 and empty ids.
  expect(drillQuery(launch, 1)).toEqual({
    pageSize: 20,
    pageIndex: 1,
    startTime: '2026-07-01',
    endTime: '2026-07-09',
    area: '7101',
    DepartmentId: '',
    userId: '3003',
    customerId: '',
    customerRange: 0,
    agencyId: '',
    levelId: '',
  })
})
