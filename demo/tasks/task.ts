/*
 * Models a task that is handed to several staff, with one part for each of them. newTask copies
 * the task's texts and dates into the parts, which then go their own way, and stateOf works the
 * state of the whole out of theirs, so it isn't stored. sampleTasks builds examples through
 * newTask and sets their states afterwards.
 */
import type { TaskStateCode } from '../../src/platform/Task.ts'
import { moment } from '../reading.ts'

/** What one processor has to do of a task. */
export interface TaskPart {
  id: string
  staff: string
  state: TaskStateCode
  name: string
  content: string
  remark: string
  begin: string
  end: string
}

export interface Task {
  id: string
  name: string
  content: string
  customer: string
  creator: string
  created: string
  copied: string[]
  /** "2026-07-03", or "". */
  begin: string
  end: string
  /**
   * Overrules the parts: stateOf gives 3 as soon as this is set.
   */
  isVoid: boolean
  parts: TaskPart[]
}

/**
 * A part's id is the task's with its place behind it: task 7600100 with two staff gets 76001001
 * and 76001002. Parts start in state 0.
 */
export function newTask(task: Omit<Task, 'isVoid' | 'parts'>, staff: readonly string[]): Task {
  const { id, name, content, begin, end } = task
  const parts = staff.map((staff, index) => ({
    id: `${id}${index + 1}`,
    staff,
    state: 0 as const,
    name,
    content,
    remark: '',
    begin,
    end,
  }))
  return { ...task, isVoid: false, parts }
}

/** A task is as far as its parts are. */
export function stateOf({ isVoid, parts }: Task): TaskStateCode {
  // Void parts don't hold up the others: states 3 and 2 give 2, while 2 and 0 give 1 because
  // something has begun. With no part left the task itself counts as void.
  const states = parts.map(({ state }) => state).filter((state) => state !== 3)
  if (isVoid || !states.length) return 3
  if (states.every((state) => state === 2)) return 2
  return states.some((state) => state > 0) ? 1 : 0
}

const day = 24 * 3_600_000
const subjects: [name: string, content: string][] = [
  ['春节备货回访', '逐家确认备货数量，把想分两次发货的客户记下来。'],
  ['新品样册送达', '遮光布与亚麻系列各一本，请客户签收并拍照。'],
  ['核对第三季度账单', '与客户财务核对往来，差异写在备注里。'],
  ['陪同量窗', '客厅、主卧与书房，共六扇窗，带上测距仪。'],
  ['门店陈列检查', '主推区是否换成当季花色，价签是否齐全。'],
  ['处理色差投诉', '取回样布，与仓库留样比对后答复客户。'],
]

/** Tasks in every state, the newest first. Staff have them from their manager, and some of their own making. */
export const sampleTasks = (now: number): Task[] =>
  Array.from({ length: 27 }, (_, index) => {
    // Offsets are days from now, so task 0 begins today and ends in three days.
    const date = (offset: number) => moment(now + offset * day).slice(0, 10)
    const [name, content] = subjects[index % subjects.length]!
    const staff = index % 4 === 1 ? ['3003', '5002'] : [index % 5 === 3 ? '5002' : '3003']
    const task = newTask(
      {
        id: String(7_600_100 - index),
        name,
        content,
        customer: index % 3 === 2 ? '' : `C2${200 + Math.floor(index / 2) * 3}`,
        creator: index % 5 === 2 ? '3003' : '3001',
        created: moment(now - (index + 1) * day),
        copied: index % 3 ? [] : ['5002'],
        begin: date(-index),
        end: index % 6 === 5 ? '' : date(3 - index),
      },
      staff,
    )
    task.isVoid = index % 9 === 8
    // newTask starts parts at 0, so the states are set here: tasks 0 to 2 stay untouched, 3 to 7
    // are begun by their first processor alone, later ones are done. Tasks 8, 17 and 26 are void.
    task.parts.forEach((part, place) => {
      part.state = task.isVoid ? 3 : index < 3 ? 0 : index < 8 ? (place ? 0 : 1) : 2
    })
    return task
  })
