import type { NewTask, TaskRecord } from '@/platform/Task.ts'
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

export const emptyTask: TaskInput = {
  TaskName: '',
  copied: [],
  TaskContent: '',
  processors: [],
  BeginTime: '',
  EndTime: '',
}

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
export type TaskChanges = Required<
  Pick<
    TaskRecord,
    | 'TaskName'
    | 'TaskContent'
    | 'TaskState'
    | 'Remark'
    | 'BeginTimeStr'
    | 'EndTimeStr'
    | 'RemindList'
    | 'RemindNames'
  >
>

/** What the rows of the form are called. */
export const rowLabels: Partial<Record<keyof TaskChanges, string>> = {
  TaskName: '任务名称',
  TaskContent: '任务描述',
  Remark: '备注',
  BeginTimeStr: '开始时间',
  EndTimeStr: '截止时间',
  RemindNames: '抄送人',
}

const changesOf = (task: Partial<TaskRecord> = {}): TaskChanges => ({
  TaskName: task.TaskName ?? '',
  TaskContent: task.TaskContent ?? '',
  TaskState: task.TaskState ?? 0,
  Remark: task.Remark ?? '',
  BeginTimeStr: task.BeginTimeStr ?? '',
  EndTimeStr: task.EndTimeStr ?? '',
  RemindList: task.RemindList ?? [],
  RemindNames: task.RemindNames ?? '',
})

const dateOf = (time: string) => time.split(' ')[0] ?? ''

/** A task says its dates without the time, and has no remark of its own. */
export function mainChangesOf(task?: TaskRecord): TaskChanges {
  const changes = changesOf(task)
  return {
    ...changes,
    Remark: '',
    BeginTimeStr: dateOf(changes.BeginTimeStr),
    EndTimeStr: dateOf(changes.EndTimeStr),
  }
}

/** Copies are the whole task's. */
export const subChangesOf = (task?: TaskRecord): TaskChanges => ({
  ...changesOf(task),
  RemindList: [],
  RemindNames: '',
})

/** What of them is sent. */
export const sentOf = (changes: TaskChanges) => ({
  TaskName: changes.TaskName,
  TaskContent: changes.TaskContent,
  RemindIds: changes.RemindList.map(({ StaffId }) => StaffId).join(),
  TaskState: changes.TaskState,
  Remark: changes.Remark,
  BeginTime: changes.BeginTimeStr,
  EndTime: changes.EndTimeStr,
})

/** Whether a task is as it was to be changed. A date comes back with a time. */
export function isSaved(now: TaskChanges, wanted: TaskChanges): boolean {
  const [is, was] = [now, wanted].map((changes) => {
    const { BeginTime, EndTime, ...others } = sentOf(changes)
    return JSON.stringify([others, dateOf(BeginTime), dateOf(EndTime)])
  })
  return is === was
}

/** Who gets a copy. The record tells their ids and their names apart from each other. */
export function copiedOf({ RemindList, RemindNames }: TaskChanges): Person[] {
  const names = RemindNames.split(',')
  return RemindList.map(({ StaffId }, index) => ({ id: StaffId, name: names[index] ?? '' }))
}
