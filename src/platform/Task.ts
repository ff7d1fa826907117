import { ajax } from './call.ts'

const { get, post } = ajax('Task')

/** 0 not started, 1 in progress, 2 done, 3 void. */
export type TaskStateCode = 0 | 1 | 2 | 3

export interface TaskListItem {
  IdStr: string
  TaskName: string
  TaskState: TaskStateCode
  /** Formatted for display. */
  BeginDateStr?: string
  ProcessedNames?: string
}

/** Whether the account has subordinates whose tasks it may see. */
export const IsShowSubordinateTask = get<Record<string, never>, boolean>('IsShowSubordinateTask')

export const GetTaskList = post<
  {
    /** 0 the account's own tasks, 1 those of its subordinates. */
    Type: 0 | 1
    /** "" is any. */
    TaskState: TaskStateCode | ''
    /** The task's name or who processes it. */
    Key: string
    PageIndex: number
    PageCount: number
  },
  TaskListItem[]
>('GetTaskList')

/** Lists of ids are joined by commas, dates are "2026-07-03" or "". */
export interface NewTask {
  /** Made by the client, since photos are sent under it before the task exists. */
  TaskId: string
  TaskName: string
  CustomerId: string
  /** Who gets a copy. */
  RemindIds: string
  TaskContent: string
  /** Each of them gets a sub-task. */
  ProcessedIds: string
  BeginTime: string
  EndTime: string
}

export const AddTaskData = post<NewTask>('AddTaskData')

/** What one of a task's processors has to do. */
export interface SubTask {
  TaskId: string
  TaskName: string
  ProcessedName: string
  TaskState: TaskStateCode
}

export interface TaskPhoto {
  IdStr: string
  /** The picture's address. */
  SaveName: string
}

/** A task, or one of its sub-tasks. */
export interface TaskRecord {
  TaskName: string
  TaskContent?: string
  TaskState: TaskStateCode
  /** The account that created it. */
  Creater: string
  CreaterName: string
  CreateTimeStr: string
  CustomerName?: string
  /** The customer's salesman. */
  StaffName?: string
  /** Of a task: all who process it. */
  ProcessedNames?: string
  /** Of a sub-task: who processes it. */
  ProcessedId?: string
  ProcessedName?: string
  RemindList?: { StaffId: string }[]
  RemindNames?: string
  /** "2026-07-03 00:00:00" */
  BeginTimeStr?: string
  EndTimeStr?: string
  /** What the processor notes. */
  Remark?: string
  AttachmentList?: TaskPhoto[]
  /** A sub-task has none. */
  TaskList?: SubTask[]
}

export const GetTaskDetail = get<{ TaskId: string }, TaskRecord>('GetTaskDetail')

export const UpdateTaskData = post<
  Omit<NewTask, 'CustomerId' | 'ProcessedIds'> & { TaskState: TaskStateCode; Remark: string }
>('UpdateTaskData')

/** Makes a task void with its sub-tasks, or a single sub-task. */
export const DelTask = get<{ TaskId: string }>('DelTask')
