/*
 * Checks how launch parameters and the page's filter become titles and queries for lists of
 * visits. The queries are compared by toMatchObject, so fields not named here may change without a
 * failure.
 */
import { expect, it } from 'vitest'
import { LaunchReader } from '@/phone/launch.ts'
import { drillQuery, startFilter, visitHeads, visitQuery } from './visitQuery.ts'

const plain = { IsSign: false, isNewCrm: false }

// IsSign and isNewCrm each lead to a single title, even for account type 3. That type gets the two
// tabs only when neither is set and the person isn't ordinary staff.
it.each([
  [{ ...plain, IsSign: true }, 3, false, ['打卡列表']],
  [{ ...plain, isNewCrm: true }, 3, false, ['拜访列表']],
  [plain, 1, false, ['拜访列表']],
  [plain, 3, true, ['拜访列表']],
  [plain, 3, false, ['团队拜访', '个人拜访']],
] as const)('%o of account type %i stands under %s %o', (mode, LogingType, IsOrdinaryStaff, heads) => {
  expect(visitHeads(mode, { LogingType, IsOrdinaryStaff })).toEqual(heads)
})

// The launch dates stay in the filter under TimeType 3 but are sent only once time is "4". Setting
// isOwn turns DataType from 1 to 2.
it('sends the days only of a period of its own, and whose visits are meant', () => {
  const filter = startFilter(
    new LaunchReader('?TimeType=3&startDate=2026-07-01&endDate=2026-07-09&searchStaffId=3003'),
  )
  const page = { pageIndex: 1, IsSign: true, IsOrdinaryStaff: false }
  expect(visitQuery(filter, page)).toMatchObject({
    TimeType: '3',
    startTime: '',
    searchStaffId: '3003',
    DepartmentId: '',
    DataType: 1,
  })
  expect(visitQuery({ ...filter, time: '4', isOwn: true }, page)).toMatchObject({
    startTime: '2026-07-01',
    endTime: '2026-07-09',
    DataType: 2,
  })
})

// The missing endDate is sent as "", and the space after the search text is trimmed.
it('a figure of the reports fixes every filter but the search', () => {
  const launch = new LaunchReader('?isNewCrm=true&IsSign=true&startDate=2026-07-01&AreaId=7101')
  expect(drillQuery(launch, { pageIndex: 2, key: '嘉禾 ' })).toMatchObject({
    startTime: '2026-07-01',
    endTime: '',
    pageSize: 20,
    key: '嘉禾',
    IsSign: true,
    DataType: 11,
    AreaId: '7101',
  })
})
