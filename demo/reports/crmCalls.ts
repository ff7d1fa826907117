import {
  GetCustomerVisitStatistics,
  GetReportCustomerDataByWhere,
  GetReportVisitCustomerData,
  GetReportVisitStaffData,
  GetReportVisitStateData,
  monthClockIn,
  MonthClockInTotal,
  type CrmReportFilter,
} from '../../src/platform/visitReports.ts'
import type { Customer } from '../customers/customer.ts'
import type { Asked, Platform, Sent } from '../platform.ts'
import { onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import { departments, departmentsOf, isInArea, worksIn } from '../staff/organisation.ts'
import type { State } from '../state.ts'
import { visitStates } from '../visits/visit.ts'
import { buyersOf, dayOf, grouped } from './sales.ts'
import { cardOf, levelName } from '../customers/crm.ts'
import { checkInsOf, visitsOf } from './visits.ts'
import { staffName } from '../login/account.ts'

const nobody = '00000000-0000-0000-0000-000000000000'

/** What staff have done for their customers, and how many they have. */
export function serveCrm(platform: Platform, state: State): void {
  const { account } = rights(state)
  const today = () => dayOf(Date.now())
  const thisMonth = () => today().slice(0, 7)
  const isInSalesArea = (customer: Customer, area: string) =>
    !area || isInArea(state.areas, cardOf(state, customer.Id).area, area)

  function isInPeriod(day: string, { TimeType, StartDate, EndDate }: Sent<CrmReportFilter>): boolean {
    if (TimeType === '1') return day === today()
    if (TimeType === '2') return day === dayOf(Date.now() - 24 * 3_600_000)
    if (TimeType === '3') return day.startsWith(thisMonth())
    return (!StartDate || day >= StartDate) && (!EndDate || day <= EndDate)
  }
  const isWanted = (staff: string, { SearchStaffId, SearchDepartmentId }: Sent<CrmReportFilter>) =>
    (!SearchStaffId || staff === SearchStaffId) && (!SearchDepartmentId || worksIn(staff, SearchDepartmentId))

  const customersFor = (filter: Sent<CrmReportFilter>, asked: Asked) =>
    buyersOf(state, account(asked)).filter(
      (one) => isInSalesArea(one, filter.AreaId) && isWanted(one.salesman, filter),
    )
  const visitsFor = (filter: Sent<CrmReportFilter>, asked: Asked) =>
    visitsOf(state, account(asked)).filter(
      ({ customer, staff }) => isInSalesArea(customer, filter.AreaId) && isWanted(staff, filter),
    )
  const created = (customer: Customer) => dayOf(cardOf(state, customer.Id).created)
  const cooperates = (customer: Customer) => cardOf(state, customer.Id).isCooperating

  platform.serve(GetReportCustomerDataByWhere, (filter, asked) => {
    const all = customersFor(filter, asked)
    const { Id, IsOrdinaryStaff } = account(asked)
    // The lists behind the figures show salesmen their own customers.
    const customers = IsOrdinaryStaff ? all.filter(({ salesman }) => salesman === Id) : all
    const visits = visitsFor(filter, asked)
    const signs = visits.filter(({ isClock }) => isClock)
    const on = (list: typeof visits, start: string) => list.filter(({ day }) => day.startsWith(start)).length
    const within = (list: typeof visits) => list.filter(({ day }) => isInPeriod(day, filter)).length
    const cooperating = customers.filter(cooperates)
    return {
      Result: true,
      BizData: {
        MonthNewCustmerNum: customers.filter((one) => created(one).startsWith(thisMonth())).length,
        CooperationCustmerNum: cooperating.length,
        NotCooperationCustmerNum: customers.length - cooperating.length,
        StaffustmerNum: customers.filter(({ salesman }) => salesman).length,
        ComCustmerNum: all.filter(({ salesman, dealer }) => !salesman && !dealer).length,
        NewCooperationCustmerNum: cooperating.filter((one) => isInPeriod(created(one), filter)).length,
        DayVisitNum: on(visits, today()),
        MonthVisitNum: on(visits, thisMonth()),
        AllVisitNum: within(visits),
        DaySignNum: on(signs, today()),
        MonthSignNum: on(signs, thisMonth()),
        AllSignNum: within(signs),
      },
    }
  })

  /** Whom the lines of a table stand for: the departments, or one of them and its staff. */
  function membersFor({ SearchStaffId, SearchDepartmentId }: Sent<CrmReportFilter>) {
    const person = (Id: string) => ({
      Name: staffName(state, Id),
      DepartmentIdStr: '',
      StaffId: Id,
      has: (staff: string) => staff === Id,
    })
    const department = ({ id, name }: { id: string; name: string }) => ({
      Name: name,
      DepartmentIdStr: id,
      StaffId: nobody,
      has: (staff: string) => worksIn(staff, id),
    })
    if (SearchStaffId) return [person(SearchStaffId)]
    if (!SearchDepartmentId) return departments.map(department)
    const all = departments.flatMap((one) => [
      one,
      ...(one.menus ?? []).flatMap((below) => [below, ...(below.menus ?? [])]),
    ])
    const staff = Object.keys(departmentsOf).filter((id) => worksIn(id, SearchDepartmentId))
    return [...all.filter(({ id }) => id === SearchDepartmentId).map(department), ...staff.map(person)]
  }

  platform.serve(GetReportVisitStaffData, (filter, asked) => {
    const visits = visitsFor(filter, asked).filter(({ day }) => isInPeriod(day, filter))
    const rows = membersFor(filter).map(({ has, ...row }) => ({
      ...row,
      VisitQty: visits.filter(({ staff }) => has(staff)).length,
      ParentVisitQty: 0,
    }))
    return { Result: true, BizData: onePage(rows, filter.PageIndex, filter.PageCount) }
  })

  platform.serve(GetReportVisitCustomerData, (filter, asked) => {
    const customers = customersFor(filter, asked).filter((one) => isInPeriod(created(one), filter))
    const pool = {
      Name: '公共客户',
      DepartmentIdStr: '0',
      StaffId: nobody,
      has: (staff: string) => !staff,
    }
    const isWhole = !filter.SearchDepartmentId && !filter.SearchStaffId
    const rows = [...membersFor(filter), ...(isWhole ? [pool] : [])].map(({ has, ...row }) => {
      const own = customers.filter(({ salesman, dealer }) => has(salesman) && (salesman || !dealer))
      const CooperationQty = own.filter(cooperates).length
      return {
        ...row,
        TotalQty: own.length,
        ParentTotalQty: 0,
        CooperationQty,
        ParentCooperationQty: 0,
        NoCooperationQty: own.length - CooperationQty,
        ParentNoCooperationQty: 0,
      }
    })
    return { Result: true, BizData: onePage(rows, filter.PageIndex, filter.PageCount) }
  })

  platform.serve(GetCustomerVisitStatistics, ({ CusIds }, asked) => {
    const visits = visitsOf(state, account(asked))
    const wanted = new Set(CusIds.split(','))
    return {
      Result: true,
      BizData: buyersOf(state, account(asked))
        .filter(({ Id }) => wanted.has(Id))
        .map((one) => ({
          CustomerId: one.Id,
          CustomerName: one.CustomerName,
          LevelName: levelName(state, cardOf(state, one.Id)),
          IsCooperation: cooperates(one),
          VisitQty: visits.filter(({ customer }) => customer === one).length,
        })),
    }
  })

  platform.serve(GetReportVisitStateData, (_, asked) => {
    // How far each customer's last visit brought them.
    const last = new Map(
      visitsOf(state, account(asked))
        .toSorted((one, other) => one.day.localeCompare(other.day))
        .map(({ customer, visitState }) => [customer, visitState]),
    )
    const stages = grouped(
      visitStates.flatMap(({ IdStr, CustomerVisitState }) =>
        [...last.values()].filter((id) => id === IdStr).map(() => CustomerVisitState),
      ),
      (name) => name,
    )
    return {
      Result: true,
      BizData: stages.map(([CustomerVisitState, { length }]) => ({ CustomerVisitState, Num: length })),
    }
  })

  platform.serve(monthClockIn, ({ userId, area, startTime, endTime, pageIndex, pageSize }, asked) => {
    const visits = checkInsOf(state, account(asked)).filter(
      ({ staff, day, customer }) =>
        (!userId || staff === userId) &&
        isInSalesArea(customer, area) &&
        day >= (startTime || thisMonth()) &&
        (!endTime || day <= endTime),
    )
    const rows = grouped(visits, ({ staff }) => staffName(state, staff))
      .map(([name, { length }]) => ({ name, count: length }))
      .toSorted((one, other) => other.count - one.count)
    return { Result: true, BizData: onePage(rows, pageIndex, pageSize) }
  })

  platform.serve(MonthClockInTotal, (_, asked) => {
    const visits = checkInsOf(state, account(asked))
    return {
      Result: true,
      BizData: Array.from({ length: new Date().getDate() }, (__, index) => {
        const day = `${thisMonth()}-${String(index + 1).padStart(2, '0')}`
        return { Count: visits.filter((visit) => visit.day === day).length }
      }),
    }
  })
}
