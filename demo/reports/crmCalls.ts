import { monthClockIn, MonthClockInTotal } from '../../src/platform/Visit.ts'
import type { Platform } from '../platform.ts'
import { onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import { isInArea } from '../staff/organisation.ts'
import type { State } from '../state.ts'
import { cardOf, dayOf, grouped } from './sales.ts'
import { visitsOf } from './visits.ts'

/** What staff have done for their customers. */
export function serveCrm(platform: Platform, state: State): void {
  const { account } = rights(state)
  const thisMonth = () => dayOf(Date.now()).slice(0, 7)
  const staffName = (id: string) => state.accounts.find(({ Id }) => Id === id)?.Name ?? ''

  platform.serve(monthClockIn, ({ userId, area, startTime, endTime, pageIndex, pageSize }, asked) => {
    const visits = visitsOf(state, account(asked)).filter(
      ({ staff, day, customer }) =>
        (!userId || staff === userId) &&
        (!area || isInArea(state.areas, cardOf(state, customer).area, area)) &&
        day >= (startTime || thisMonth()) &&
        (!endTime || day <= endTime),
    )
    const rows = grouped(visits, ({ staff }) => staffName(staff))
      .map(([name, { length }]) => ({ name, count: length }))
      .toSorted((one, other) => other.count - one.count)
    return { Result: true, BizData: onePage(rows, pageIndex, pageSize) }
  })

  platform.serve(MonthClockInTotal, (_, asked) => {
    const visits = visitsOf(state, account(asked))
    return {
      Result: true,
      BizData: Array.from({ length: new Date().getDate() }, (__, index) => {
        const day = `${thisMonth()}-${String(index + 1).padStart(2, '0')}`
        return { Count: visits.filter((visit) => visit.day === day).length }
      }),
    }
  })
}
