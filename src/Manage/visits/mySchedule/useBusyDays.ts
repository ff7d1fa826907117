/*
 * Keeps the set of busy days in step with the shown month, loading again when the month changes or
 * the page is shown again. The set is replaced whole, since a shallowRef doesn't notice additions
 * to it.
 */
import { shallowRef, watch, type ShallowRef } from 'vue'
import { queryPlanRecords } from '@/platform/visits.ts'
import { formatDate } from '@/kit/format/date.ts'
import { useNewest } from '@/kit/page/useNewest.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'

/** The days of a month that hold a visit or a task: "2026-07-03". */
export function useBusyDays(month: () => Date): Readonly<ShallowRef<ReadonlySet<string>>> {
  const days = shallowRef<ReadonlySet<string>>(new Set())
  const begin = useNewest()

  async function look(): Promise<void> {
    const isNewest = begin()
    const first = month()
    const startTime = formatDate(first)
    // Day 0 of the next month is the last day of this one.
    const endTime = formatDate(new Date(first.getFullYear(), first.getMonth() + 1, 0))
    const replies = await Promise.all(
      [false, true].map((isHistory) =>
        queryPlanRecords({ startTime, endTime, isHistory, pageIndex: 1, pageSize: 200 }),
      ),
    )
    // Drops an answer overtaken by a newer request. If either reply failed, the old days stay
    // rather than half of the new ones.
    if (!isNewest() || replies.some(({ Result }) => !Result)) return
    const dates = replies.flatMap(({ BizData = [] }) => BizData.flatMap(({ date }) => date ?? []))
    days.value = new Set(dates.map((date) => formatDate(new Date(Number(date)))))
  }
  watch(month, () => void look(), { immediate: true })
  useShownAgain(() => void look())

  return days
}
