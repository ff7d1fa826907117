import { toRaw } from 'vue'
import { confirm, toast } from '@/phone/dialogs.ts'
import { DelTask, GetTaskDetail, UpdateTaskData, type TaskRecord } from '@/platform/Task.ts'
import { askAboutOthers } from '@/shared/form/askAboutOthers.ts'
import { useForm } from '@/shared/form/useForm.ts'
import { useKeptInput } from '@/shared/form/useKeptInput.ts'
import { useLeaveGuard } from '@/shared/form/useLeaveGuard.ts'
import { useRecord } from '@/shared/page/useRecord.ts'
import { useShownAgain } from '@/shared/page/useShownAgain.ts'
import { useWaiting } from '@/shared/page/useWaiting.ts'
import { orLook } from '@/shared/sending/lostAnswer.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { isSaved, rowLabels, sentOf, type TaskChanges } from './taskForm.ts'
import { useTaskPhotos } from './useTaskPhotos.ts'

/** The task or sub-task that the page was opened for, with what can be changed of it. */
export function useTask(changesOf: (task?: TaskRecord) => TaskChanges) {
  const { launch } = usePage()
  const TaskId = launch.text('taskId')
  const task = useRecord(
    () => GetTaskDetail({ TaskId }),
    ({ BizData }) => BizData,
  )
  useShownAgain(() => void task.renew())
  const own = useKeptInput(
    useForm(() => changesOf(task.value), { together: [['RemindList', 'RemindNames']] }),
  )
  const { form, hasInput } = own
  const photos = useTaskPhotos(TaskId, 'edit', () => task.value?.AttachmentList ?? [])
  const leave = useLeaveGuard(() => hasInput.value)
  const { waitFor } = useWaiting()

  /** It is saved as a whole: what others have changed since it was opened stays. */
  async function isUpToDate(): Promise<boolean> {
    const wasVoid = task.value?.TaskState === 3
    const refusal =
      (!(await task.renew()) && task.failure) ||
      (!wasVoid && task.value?.TaskState === 3 && '任务已作废') ||
      (!task.value && '没有找到这个任务')
    if (!refusal) return askAboutOthers(own, rowLabels)
    toast(refusal)
    return false
  }

  /** True once the platform has it. */
  async function save(): Promise<boolean> {
    if (!(await photos.settle())) {
      toast('有图片没有上传成功，请重试或移除')
      return false
    }
    if (!(await isUpToDate())) return false
    const sent = { ...toRaw(form.value) }
    const { Result, Message } = await orLook(UpdateTaskData({ TaskId, ...sentOf(sent) }), async () => {
      const { BizData, failed } = await GetTaskDetail({ TaskId })
      return failed ? undefined : !!BizData && isSaved(changesOf(BizData), sent)
    })
    toast(Result ? '保存成功' : Message || '保存失败，请稍后重试')
    if (!Result) return false
    if (task.value) task.set({ ...task.value, ...sent })
    await task.renew()
    return true
  }

  /** Makes this task or one of its sub-tasks void. True when it is. */
  async function makeVoid(question = '确定作废当前任务?', id = TaskId): Promise<boolean> {
    if (!(await confirm(question, { title: '提示' }))) return false
    const { Result, Message } = await waitFor(
      orLook(DelTask({ TaskId: id }), async () => {
        const { BizData, failed } = await GetTaskDetail({ TaskId: id })
        return failed ? undefined : BizData?.TaskState === 3
      }),
    )
    if (!Result) toast(Message || '作废失败，请稍后重试')
    return Result
  }

  return { task, form, photos, leave, save, makeVoid }
}
