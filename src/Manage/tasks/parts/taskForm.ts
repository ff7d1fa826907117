import type { NewTask, TaskRecord, TaskStateCode } from '@/platform/Task.ts'
import type { Shape } from '@/kit/form/merge.ts'
import type { Person } from '@/shared/people/lists.ts'

export const idsOf = (people: readonly Person[]): string => people.map(({ id }) => id).join()
export const namesOf = (people: readonly Person[]): string => people.map(({ name }) => name).join()

/** What is filled in of a new task. */
export interface TaskInput {
  TaskName: string
  customer?: Person
  copied: Person[]
  TaskContent: string
  processors: Person[]
  BeginTime: string
  EndTime: string
}

export const emptyTask = (): TaskInput => ({
  TaskName: '',
  copied: [],
  TaskContent: '',
  processors: [],
  BeginTime: '',
  EndTime: '',
})

/** Why a task can't be created yet. */
export const taskRefusal = ({ TaskName, processors }: TaskInput): string | undefined =>
  !TaskName.trim() ? '请输入任务名称' : processors.length ? undefined : '请选择处理人'

export function newTaskOf(TaskId: string, input: TaskInput): NewTask {
  const { customer, copied, processors, TaskName, ...rest } = input
  return {
    TaskId,
    TaskName: TaskName.trim(),
    CustomerId: customer?.id ?? '',
    RemindIds: idsOf(copied),
    ProcessedIds: idsOf(processors),
    ...rest,
  }
}

/** What can be changed of a task or sub-task that exists. */
export interface TaskChanges {
  TaskName: string
  TaskContent: string
  TaskState: TaskStateCode
  Remark: string
  BeginTimeStr: string
  EndTimeStr: string
  copied: Person[]
}

const dateOf = (time = '') => time.split(' ')[0] ?? ''

export const taskShape: Shape<TaskChanges> = {
  rows: {
    TaskName: '任务名称',
    TaskContent: '任务描述',
    TaskState: '任务状态',
    Remark: '备注',
    BeginTimeStr: '开始时间',
    EndTimeStr: '截止时间',
    copied: '抄送人',
  },
  // Dates are compared without their time: the platform adds one to a chosen date.
  tells: { BeginTimeStr: dateOf, EndTimeStr: dateOf, copied: idsOf },
}

/** The fields of a sub-task that can be changed. Who gets a copy is chosen for the whole task. */
export const subChangesOf = (task: Partial<TaskRecord> = {}): TaskChanges => ({
  TaskName: task.TaskName ?? '',
  TaskContent: task.TaskContent ?? '',
  TaskState: task.TaskState ?? 0,
  Remark: task.Remark ?? '',
  BeginTimeStr: task.BeginTimeStr ?? '',
  EndTimeStr: task.EndTimeStr ?? '',
  copied: [],
})

/** The fields of a main task that can be changed: its dates have no time, and it has no remark. */
export const mainChangesOf = (task?: TaskRecord): TaskChanges => ({
  ...subChangesOf(task),
  Remark: '',
  BeginTimeStr: dateOf(task?.BeginTimeStr),
  EndTimeStr: dateOf(task?.EndTimeStr),
  copied: copiedOf(task),
})

/** The changes as the platform takes them. */
export const sentOf = (changes: TaskChanges) => ({
  TaskName: changes.TaskName,
  TaskContent: changes.TaskContent,
  RemindIds: idsOf(changes.copied),
  TaskState: changes.TaskState,
  Remark: changes.Remark,
  BeginTime: changes.BeginTimeStr,
  EndTime: changes.EndTimeStr,
})

/** Who gets a copy, from the record's separate lists of ids and names. */
function copiedOf({ RemindList, RemindNames }: Partial<TaskRecord> = {}): Person[] {
  const names = (RemindNames ?? '').split(',')
  return (RemindList ?? []).map(({ StaffId }, index) => ({ id: StaffId, name: names[index] ?? '' }))
}
