import { expect, it } from 'vitest'
import { LaunchReader } from '@/phone/launch.ts'
import { drillQuery } from './drillQuery.ts'

it('takes over what a figure of the reports counts', () => {
  const figure = 'searchStaffId=3003&AreaId=7101&isCoo=1&type=3&startDate=2026-07-01&endDate=2026-07-31'
  const common = { StaffId: '3003', areaId: '7101', isCoo: '1', type: 3 }
  expect(drillQuery(new LaunchReader(`?${figure}&isAdd=false`))).toEqual({
    ...common,
    startDate: '2026-07-01',
    endDate: '2026-07-31',
  })
  expect(drillQuery(new LaunchReader(`?${figure}&isAdd=true`))).toEqual({
    ...common,
    cooStartDate: '2026-07-01',
    cooEndDate: '2026-07-31',
  })
  // Staff keep seeing their own customers when nobody is named.
  expect(drillQuery(new LaunchReader(''))).not.toHaveProperty('StaffId')
})
