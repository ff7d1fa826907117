/*
 * Puts a person's planned visits and tasks into one calendar. itemsOf brings both kinds into the
 * same shape, gives each item a day and sorts them. queryPlanRecords then splits the result into
 * past and coming items and pages it, while dayPlan picks a single day. Nothing is stored here, so
 * changes to visits and tasks show up with the next request.
 */
import { dayPlan, queryPlanRecords, type ScheduleItem } from '../../src/platform/visits.ts'
import type { Platform } from '../platform.ts'
import { onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { stateOf } from '../tasks/task.ts'
import { staffName } from '../login/account.ts'

/** What the asker has planned, and the tasks that are theirs, by their days. */
export function serveSchedule(platform: Platform, state: State): void {
  const { account } = rights(state)
  // The time makes Date read the day as local; a bare date would be read as UTC and could fall on
  // the wrong side of today's midnight.
  const timeOf = (day: string) => new Date(`${day}T00:00`).getTime()

  function itemsOf(asker: string): (ScheduleItem & { day: string })[] {
    // Visits made without a plan have "" as plan and are left out; planned ones stay in after they
    // were made.
    const visits = state.salesVisits
      .filter(({ plan, staff }) => plan && staff === asker)
      .map(({ id, plan, state: done, customer, planned, staff }) => ({
        Type: 0 as const,
        id,
        planId: plan,
        state: done,
        name: state.customers.get(customer)?.CustomerName ?? '',
        time: planned,
        UserName: staffName(state, staff),
        day: planned.slice(0, 10),
      }))
    // Creators and processors have a task in their calendar, but those it is merely copied to
    // don't. Without a begin it stands on the day it was created.
    const tasks = state.tasks
      .filter(({ parts, creator }) => creator === asker || parts.some(({ staff }) => staff === asker))
      .map((task) => ({
        Type: 1 as const,
        id: task.id,
        state: stateOf(task),
        name: task.name,
        time: [task.begin, task.end].filter(Boolean).join(' 至 '),
        UserName: task.parts.map(({ staff }) => staffName(state, staff)).join(),
        day: task.begin || task.created.slice(0, 10),
      }))
    // Earliest day first, and within a day by the text of the time.
    return [...visits, ...tasks]
      .map((item) => ({ ...item, date: timeOf(item.day) }))
      .sort((one, other) => one.date - other.date || one.time.localeCompare(other.time))
  }

  platform.serve(
    queryPlanRecords,
    ({ isHistory, pageIndex, pageSize, startTime, endTime }, asked) => {
      const today = new Date().setHours(0, 0, 0, 0)
      const wantsPast = String(isHistory) === 'true'
      // The comparison with today is worked out first and then matched with wantsPast, so today
      // itself counts as coming. Empty bounds are open.
      const items = itemsOf(account(asked).Id).filter(
        ({ date = 0, day }) =>
          date < today === wantsPast && (!startTime || day >= startTime) && (!endTime || day <= endTime),
      )
      // The past reads from the latest day back. This has to happen before paging, or page one
      // would hold the oldest items.
      if (wantsPast) items.reverse()
      return { Result: true, BizData: onePage(items, pageIndex, pageSize) }
    },
    ['isHistory', 'pageIndex', 'pageSize'],
  )

  // A visit answers with its plan's id; a task has no planId and falls back to its own id.
  platform.serve(
    dayPlan,
    ({ visitTime }, asked) => ({
      Result: true,
      BizData: itemsOf(account(asked).Id)
        .filter(({ day }) => day === visitTime)
        .map(({ Type, id, planId, state, name, time, UserName }) => ({
          type: Type,
          id: planId ?? id,
          state,
          name,
          time,
          userName: UserName,
        })),
    }),
    ['visitTime'],
  )
}
