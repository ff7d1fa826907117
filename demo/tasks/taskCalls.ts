/*
 * Lets staff list, add, read, change and void tasks. An id in these calls may name a whole task or
 * one processor's part, and find settles which, together with whether the asker may know of it.
 * Reading, changing and voiding go through find and branch on whether it returned a part. Handlers
 * change the objects in state.tasks in place, and the state of a whole task is worked out anew by
 * stateOf whenever it is shown.
 */
import {
  AddTaskData,
  DelTask,
  GetTaskDetail,
  GetTaskList,
  IsShowSubordinateTask,
  UpdateTaskData,
  type TaskRecord,
  type TaskStateCode,
} from '../../src/platform/Task.ts'
import { attachmentsOf } from '../files/attachments.ts'
import { staffName, type Account } from '../login/account.ts'
import { Refusal, type Asked, type Platform } from '../platform.ts'
import { moment, onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { newTask, stateOf, type Task, type TaskPart } from './task.ts'

/**
 * Empty pieces are dropped, because "".split(",") gives one empty id and not none.
 */
const idsIn = (text = '') => text.split(',').filter(Boolean)

/** What staff are given to do. */
export function serveTasks(platform: Platform, state: State): void {
  const { account, customer, manufacturer, user } = rights(state)

  const namesOf = (ids: readonly string[]) => ids.map((id) => staffName(state, id)).join()
  const staffOf = (task: Task) => task.parts.map(({ staff }) => staff)
  // A task is one's own as its creator, as someone it is copied to, or as a processor of one of
  // its parts.
  const isOwn = ({ Id }: Account, task: Task) => [task.creator, ...task.copied, ...staffOf(task)].includes(Id)
  const isSameCompany = (asker: Account, task: Task) =>
    state.accounts.find(({ Id }) => Id === task.creator)?.ManufacturersId === asker.ManufacturersId
  // Ordinary staff know their own tasks only; others also know those whose creator belongs to the
  // same manufacturer.
  const mayKnow = (asker: Account, task: Task) =>
    isOwn(asker, task) || (!asker.IsOrdinaryStaff && isSameCompany(asker, task))

  /** A task, or the part of one that the id names. */
  function find(id: string, asked: Asked): { asker: Account; task: Task; part?: TaskPart } {
    const asker = account(asked)
    // A part's id leads to the task around it. With the task's own id part stays undefined, which
    // is how callers tell the two apart.
    const task = state.tasks.find((one) => one.id === id || one.parts.some((part) => part.id === id))
    // A task that the asker may not know of gets the same answer as one that doesn't exist.
    if (!task || !mayKnow(asker, task)) throw new Refusal('任务不存在')
    return { asker, task, part: task.parts.find((one) => one.id === id) }
  }

  platform.serve(IsShowSubordinateTask, (_, asked) => ({
    Result: true,
    BizData: !account(asked).IsOrdinaryStaff,
  }))

  platform.serve(
    GetTaskList,
    ({ Type, TaskState, Key = '', PageIndex, PageCount }, asked) => {
      const asker = account(asked)
      // Type "0" asks for the asker's own tasks and other values for the remaining ones they may
      // know, so ordinary staff get nothing there. An empty TaskState or Key leaves that condition
      // open, and Key is looked for in the task's name and in its processors' names.
      const found = state.tasks.filter(
        (task) =>
          mayKnow(asker, task) &&
          isOwn(asker, task) === (String(Type) === '0') &&
          (String(TaskState) === '' || stateOf(task) === Number(TaskState)) &&
          [task.name, namesOf(staffOf(task))].some((text) => text.includes(Key)),
      )
      const BizData = onePage(found, PageIndex, PageCount).map((task) => ({
        IdStr: task.id,
        TaskName: task.name,
        TaskState: stateOf(task),
        BeginDateStr: task.begin,
        ProcessedNames: namesOf(staffOf(task)),
      }))
      return { Result: true, BizData }
    },
    ['Type', 'PageIndex', 'PageCount'],
  )

  platform.serve(
    AddTaskData,
    (form, asked) => {
      const asker = account(asked)
      const owner = manufacturer(asker.ManufacturersId)
      const staff = idsIn(form.ProcessedIds).map((id) => user(id, owner).Id)
      // Without a processor the task would have no parts, and stateOf would take it for void from
      // the start.
      if (!form.TaskName || !staff.length) throw new Refusal('请填写任务名称和处理人')
      // The id comes with the form, and find returns the first match, so a second task of the same
      // id could not be reached.
      if (state.tasks.some(({ id }) => id === form.TaskId)) throw new Refusal('任务已存在')
      const task = {
        id: form.TaskId,
        name: form.TaskName,
        content: form.TaskContent,
        customer: form.CustomerId && customer(form.CustomerId, asker).Id,
        creator: asker.Id,
        created: moment(Date.now()),
        copied: idsIn(form.RemindIds),
        begin: form.BeginTime,
        end: form.EndTime,
      }
      // Goes to the front because the list is shown in stored order, newest first.
      state.tasks.unshift(newTask(task, staff))
      return { Result: true }
    },
    ['TaskId', 'TaskName', 'ProcessedIds'],
  )

  // A bare date such as "2026-07-03" has ten characters and gets a time; "" and dates that already
  // have a time pass as they are.
  const midnight = (date: string) => (date.length === 10 ? `${date} 00:00:00` : date)

  // Gives a processor's view for a part and the full view, with the list of parts, for a task. The
  // common fields come from whichever is shown, except the creator and creation time, which only
  // the task has. Attachments are looked up by the shown id, so a part's files are kept apart from
  // the task's.
  function recordOf(task: Task, part: TaskPart | undefined): TaskRecord {
    const shown = part ?? task
    const common = {
      TaskName: shown.name,
      TaskContent: shown.content,
      Creater: task.creator,
      CreaterName: staffName(state, task.creator),
      CreateTimeStr: task.created,
      BeginTimeStr: midnight(shown.begin),
      EndTimeStr: midnight(shown.end),
      AttachmentList: attachmentsOf(state, '148', shown.id).map(({ id, address }) => ({
        IdStr: id,
        SaveName: address,
      })),
    }
    if (part) {
      const { state: TaskState, staff, remark } = part
      return {
        ...common,
        TaskState,
        ProcessedId: staff,
        ProcessedName: staffName(state, staff),
        Remark: remark,
      }
    }
    // A task without a customer has "" here, finds nobody and shows an empty customer name.
    const whom = state.customers.get(task.customer)
    return {
      ...common,
      TaskState: stateOf(task),
      CustomerName: whom?.CustomerName ?? '',
      StaffName: staffName(state, whom?.salesman),
      ProcessedNames: namesOf(staffOf(task)),
      RemindList: task.copied.map((StaffId) => ({ StaffId })),
      RemindNames: namesOf(task.copied),
      TaskList: task.parts.map((one) => ({
        TaskId: one.id,
        TaskName: one.name,
        ProcessedName: staffName(state, one.staff),
        TaskState: one.state,
      })),
    }
  }

  platform.serve(
    GetTaskDetail,
    ({ TaskId }, asked) => {
      const { task, part } = find(TaskId, asked)
      return { Result: true, BizData: recordOf(task, part) }
    },
    ['TaskId'],
  )

  platform.serve(
    UpdateTaskData,
    (form, asked) => {
      const { asker, task, part } = find(form.TaskId, asked)
      // A part is its processor's to change and the task its creator's, so a creator who sends a
      // part's id is refused unless the part is also theirs.
      if (asker.Id !== (part ? part.staff : task.creator)) throw new Refusal('没有权限修改该任务')
      // Stops the form's TaskState from bringing a void part back to life.
      if (part?.state === 3) throw new Refusal('任务已作废')
      const texts = { name: form.TaskName, content: form.TaskContent }
      const times = { begin: form.BeginTime, end: form.EndTime }
      // The parts hold copies of the texts, so changing the task leaves what the processors see as
      // it was, and changing a part leaves the task alone.
      if (part) {
        const state = Number(form.TaskState) as TaskStateCode
        Object.assign(part, { ...texts, ...times, state, remark: form.Remark })
      } else Object.assign(task, { ...texts, ...times, copied: idsIn(form.RemindIds) })
      return { Result: true }
    },
    ['TaskId', 'TaskName'],
  )

  platform.serve(
    DelTask,
    ({ TaskId }, asked) => {
      const { asker, task, part } = find(TaskId, asked)
      if (asker.Id !== task.creator) throw new Refusal('只有创建人可以作废任务')
      // Voiding one part takes it out of stateOf's reckoning and lets the others go on. Voiding
      // the whole also marks the parts, so that UpdateTaskData refuses their processors from then
      // on.
      if (!part) task.isVoid = true
      for (const one of part ? [part] : task.parts) one.state = 3
      return { Result: true }
    },
    ['TaskId'],
  )
}
