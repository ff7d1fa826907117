import type { ScheduleItem } from '@/platform/visits.ts'
import { addDays } from '@/kit/format/date.ts'
import { taskStateText } from '@/Manage/tasks/parts/taskStates.ts'
import { stateTexts } from '../PlanToVisit/planRow.ts'

/** The button's text for a visit or task. In the list of a day, a visit is over once the salesman has signed out. */
export function stateText({ Type, state }: Pick<ScheduleItem, 'Type' | 'state'>, isOfDay: boolean): string {
  if (Type === 1) return taskStateText(state) || '已作废'
  return isOfDay && state === 2 ? stateTexts[3] : (stateTexts[state] ?? stateTexts[3])
}

const dateText = (date: Date) => `${date.getFullYear()}年${date.getMonth() + 1}月${date.getDate()}日`

/** Over the items of a day: "今天 星期五", "2024年3月5日 星期二". */
export function dayHeading(at: number | undefined, today = new Date()): string {
  const day = new Date(Number(at || NaN))
  if (isNaN(day.getTime())) return '时间待定'
  const text = dateText(day)
  const near = { [dateText(today)]: '今天', [dateText(addDays(today, 1))]: '明天' }
  return `${near[text] ?? text} 星期${'日一二三四五六'[day.getDay()]}`
}
