/*
 * Holds the state of a page for one task: the loaded record, the form over it, its photos and the
 * guard against leaving. Saving goes photos first, then fields, then a renewed record. The caller
 * supplies changesOf, which decides what of the record can be edited, so main tasks and sub-tasks
 * share this code.
 */
import { confirm, toast } from '@/phone/dialogs.ts'
import { DelTask, GetTaskDetail, UpdateTaskData, type TaskRecord } from '@/platform/Task.ts'
import { useRecordForm } from '@/kit/form/useRecordForm.ts'
import { useLeaveGuard } from '@/kit/form/useLeaveGuard.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { sentOf, taskShape, type TaskChanges } from './taskForm.ts'
import { useTaskPhotos } from './useTaskPhotos.ts'

/** The task or sub-task that the page was opened for, with what can be changed of it. */
export function useTask(changesOf: (task?: TaskRecord) => TaskChanges) {
  const { launch } = usePage<'taskInfo'>()
  const TaskId = launch.text('taskId')
  const task = useRecord(
    () => GetTaskDetail({ TaskId }),
    ({ BizData }) => BizData,
  )
  useShownAgain(() => void task.renew())
  const editing = useRecordForm(task, { read: changesOf, ...taskShape, missing: '没有找到这个任务' })
  const { form, hasInput } = editing
  const photos = useTaskPhotos(TaskId, 'edit', () => task.value?.AttachmentList ?? [])
  // Photos are sent apart from the form, so unchanged fields alone don't allow leaving: an upload
  // that runs or has failed counts too.
  const leave = useLeaveGuard(() => hasInput.value || !photos.areSent)
  const { waitFor } = useWaiting()

  /** Saves the changes, after the photos. True once the platform has both. */
  async function save(): Promise<boolean> {
    // settle retries failed photos and waits for the running ones. If one still fails, the fields
    // aren't sent either, and the form keeps its input.
    if (!(await photos.settle())) {
      toast('有图片没有上传成功，请重试或移除')
      return false
    }
    // Read before saving, because task can be renewed before the callback runs. State 1 here and 3
    // there refuses the update; a task that was already void here may still be changed.
    const wasVoid = task.value?.TaskState === 3
    const isSaved = await editing.save(async (changes) =>
      task.value?.TaskState === 3 && !wasVoid
        ? { Result: false, Message: '任务已作废' }
        : UpdateTaskData({ TaskId, ...sentOf(changes) }),
    )
    if (isSaved) await task.renew()
    return isSaved
  }

  /** Makes this task or one of its sub-tasks void. True when it is. */
  async function makeVoid(question = '确定作废当前任务?', id = TaskId): Promise<boolean> {
    if (!(await confirm(question, { title: '提示' }))) return false
    const { Result, Message } = await waitFor(
      verifyIfLost(DelTask({ TaskId: id }), async () => {
        // Reads the state back to learn whether the task became void. A failed read gives
        // undefined, not false, since it proves neither outcome.
        const { BizData, failed } = await GetTaskDetail({ TaskId: id })
        return failed ? undefined : BizData?.TaskState === 3
      }),
    )
    if (!Result) toast(Message || '作废失败，请稍后重试')
    return Result
  }

  return { task, form, photos, leave, save, makeVoid }
}
