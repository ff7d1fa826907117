import type { LaunchReader } from '@/phone/launch.ts'
import type { LaunchName } from '@/phone/pages.ts'
import type { CustomerListQuery, CustomerPoolType } from '@/platform/customerList.ts'
import { countedStaffId } from '@/shared/people/lists.ts'
import { ownStaffId } from '@/kit/session/staff.ts'

/** Query for the customers behind a figure of the reports; without one, for those whom the account serves. */
export function drillQuery(
  launch: LaunchReader<LaunchName<'selectCustomer'>>,
  session: Parameters<typeof countedStaffId>[0],
): Partial<CustomerListQuery> {
  const [startDate, endDate] = [launch.text('startDate'), launch.text('endDate')]
  const staff = launch.text('searchStaffId')
  return {
    StaffId: staff || (launch.flag('isNewCrm') ? countedStaffId : ownStaffId)(session),
    ...(launch.text('SearchDepartmentId') && { SearchDepartmentId: launch.text('SearchDepartmentId') }),
    areaId: launch.text('AreaId'),
    isCoo: launch.text('isCoo') as CustomerListQuery['isCoo'],
    type: (launch.number('type') ?? 0) as CustomerPoolType,
    // New partners are filtered by the date on which they became partners.
    ...(launch.flag('isAdd') ? { cooStartDate: startDate, cooEndDate: endDate } : { startDate, endDate }),
  }
}
