/*
 * Holds a new notice's input and saves it under an id that is fetched in advance. `prepare` starts
 * at once, and both `id` and `save` wait for its result, so they work with the same id. `save`
 * checks the form before it sends anything, and a lost answer is settled by reading the notice
 * back.
 */
import { toast } from '@/phone/dialogs.ts'
import { GetNoticeData, SaveNotice } from '@/platform/messages.ts'
import { GetOrderId } from '@/platform/confirmation.ts'
import { useForm } from '@/kit/form/useForm.ts'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import { verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import { storage } from '@/kit/session/storage.ts'
import { refuse } from '@/kit/form/refuse.ts'
import { usePage } from '@/kit/session/usePage.ts'

export interface NoticeForm {
  title: string
  typeId: string
  content: string
  sendcustomer: boolean
  sendStaff: boolean
}

/** Why a notice can't be saved; undefined when it can. */
export function noticeRefusal(noticeId: string, form: NoticeForm): string | undefined {
  // The id comes first, since no input can make up for a missing one. The order of the checks
  // decides which gap is named when there are several.
  if (!noticeId) return '新增类型加载信息不完整，请返回上一步，重新增加！'
  if (!form.title) return '标题不能为空！'
  if (!form.typeId) return '类型不能为空！'
  if (!form.content) return '内容不能为空！'
  if (!form.sendcustomer && !form.sendStaff) return '发送对象不能为空！'
  return undefined
}

/** The form of a new notice. Its files are stored under its id, which no other notice gets. */
export function useNewNotice() {
  const { session, launch } = usePage<'sysNoticeUpdate'>()
  const { form, hasInput } = useForm<NoticeForm>(() => ({
    title: '',
    typeId: '',
    content: '',
    sendcustomer: false,
    sendStaff: false,
  }))
  // An id in storage goes before the one the page was opened with; if both are empty, `prepare`
  // asks for a new one.
  const own = useKeptValue(
    'id',
    () => ({ id: storage.get('createNoticeId') || launch.text('hiddnoticeId') }),
    { typed: true },
  )

  async function prepare(): Promise<string> {
    if (!own.value.id) own.value = { id: (await GetOrderId({})).data ?? '' }
    return own.value.id
  }
  let prepared = prepare()
  async function id(): Promise<string> {
    // An empty id means that the request brought none, so it is made again. Storing the new
    // promise lets later callers share that attempt.
    return (await prepared) || (await (prepared = prepare()))
  }

  /** Saves the notice; true once the platform has it. It keeps its id, so that nobody is notified twice. */
  async function save(): Promise<boolean> {
    const NoticeId = await id()
    // Read after the wait for the id, so that input typed meanwhile is included.
    const { title, typeId, content, sendcustomer, sendStaff } = form.value
    const refusal = noticeRefusal(NoticeId, form.value)
    if (refusal) return refuse(refusal)
    // Emptied only once the form is accepted; this notice still has its id in `own`, while the
    // next one won't pick it up from storage.
    storage.empty('createNoticeId')
    const { dbkey, manufacturersId, SystemUserId: sysUserId } = session
    const { Result, Message } = await verifyIfLost(
      SaveNotice({
        dbkey,
        manufacturersId,
        sysUserId,
        NoticeId,
        Title: title,
        NoticeTypeId: typeId,
        Content: content,
        IsSendCustomer: sendcustomer,
        IsSendStaff: sendStaff,
      }),
      async () => {
        const { Result: isAnswered, data } = await GetNoticeData({ dbkey, NoticeId })
        // The stored title has to match what was sent; without an answer the outcome stays
        // unknown.
        return isAnswered ? data?.DataTable?.[0]?.Title === title : undefined
      },
    )
    toast(Result ? '保存成功' : Message || '保存失败')
    return Result
  }

  return { form, hasInput, id, save }
}
