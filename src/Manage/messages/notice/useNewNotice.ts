import { ref } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { SaveNotice } from '@/platform/QorvSystemWebService.ts'
import { GetOrderId } from '@/platform/QorvwebCustomrOrderService.ts'
import { storage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'

export interface NoticeForm {
  title: string
  typeId: string
  content: string
  sendcustomer: boolean
  sendStaff: boolean
}

/** Why a notice can't be saved; undefined when it can. */
export function noticeRefusal(noticeId: string, form: NoticeForm): string | undefined {
  if (!noticeId) return '新增类型加载信息不完整，请返回上一步，重新增加！'
  if (!form.title) return '标题不能为空！'
  if (!form.typeId) return '类型不能为空！'
  if (!form.content) return '内容不能为空！'
  if (!form.sendcustomer && !form.sendStaff) return '发送对象不能为空！'
  return undefined
}

/** A notice that is being written. Its files hang on its id, which stays until the notice is saved. */
export function useNewNotice() {
  const { session, launch } = usePage()
  const form = ref<NoticeForm>({ title: '', typeId: '', content: '', sendcustomer: false, sendStaff: false })

  const noticeId = () => storage.get('createNoticeId') || launch.text('hiddnoticeId')
  async function prepare(): Promise<string> {
    if (noticeId()) return noticeId()
    const { data = '' } = await GetOrderId({})
    if (data) {
      storage.set('createNoticeId', data)
      storage.empty('uploadCount')
    }
    return noticeId()
  }
  let prepared = prepare()
  async function id(): Promise<string> {
    return (await prepared) || (await (prepared = prepare()))
  }

  /** True once the platform has it. The same id again is the same notice, so that nobody is told twice. */
  async function save(): Promise<boolean> {
    const NoticeId = await id()
    const { title, typeId, content, sendcustomer, sendStaff } = form.value
    const refusal = noticeRefusal(NoticeId, form.value)
    if (refusal) {
      toast(refusal)
      return false
    }
    const { Result, Message } = await SaveNotice({
      dbkey: session.dbkey,
      manufacturersId: session.manufacturersId,
      sysUserId: session.SystemUserId,
      NoticeId,
      Title: title,
      NoticeTypeId: typeId,
      Content: content,
      IsSendCustomer: sendcustomer,
      IsSendStaff: sendStaff,
    })
    toast(Result ? '保存成功' : Message || '保存失败')
    if (Result) storage.empty('createNoticeId', 'uploadCount')
    return Result
  }

  return { form, id, save }
}
