import { computed, proxyRefs } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { UpdateCustomerJson } from '@/platform/QorvwebCustomrOrderService.ts'
import { uploadHeadPicture } from '@/platform/uploads.ts'
import { useEditing } from '@/shared/form/useEditing.ts'
import { orLook } from '@/shared/sending/lostAnswer.ts'
import { storage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { refusalOf, type OwnField } from './contactFields.ts'
import { scaleHead } from './headPicture.ts'
import { birthdayChange, contactChange } from './ownData.ts'
import { askProfile } from './profile.ts'
import { useProfile } from './useProfile.ts'

/** The customer's own data, and what they change of it, one `edited` text at a time. */
export function useOwnData(edited: () => OwnField, nameLabel = '昵称') {
  const { session, checkOwnAccount } = usePage()
  const profile = useProfile()

  const editing = useEditing(profile, {
    // What was given up in one field doesn't go out with the next.
    id: edited,
    read: (data): Record<OwnField, string> => ({
      LinkmanName: data?.LinkmanName ?? '',
      Position: data?.Position ?? '',
      LinkmanPhone: data?.LinkmanPhone ?? '',
      Qq: data?.Qq ?? '',
      Email: data?.Email ?? '',
    }),
    rows: { LinkmanName: nameLabel, Position: '职位', LinkmanPhone: '手机', Qq: 'QQ', Email: '邮箱' },
  })
  const text = computed({
    get: () => editing.form.value[edited()],
    set: (typed) => (editing.form.value[edited()] = typed),
  })

  /** True once the platform has it. */
  async function save(): Promise<boolean> {
    const name = edited()
    text.value = text.value.trim()
    const refusal = refusalOf(name, text.value, nameLabel)
    if (refusal) toast(refusal)
    if (refusal || !profile.value || !checkOwnAccount()) return false
    let saved = text.value
    const send = (fields: Record<OwnField, string>) => {
      saved = fields[name]
      return UpdateCustomerJson({ paramJson: contactChange(session, fields) })
    }
    if (!(await editing.save(send, { failure: '保存失败' }))) return false
    profile.set({ ...profile.value, [name]: saved })
    const customer = storage.get('customerInfo')
    if (customer && name === 'LinkmanPhone') storage.set('customerInfo', { ...customer, LinkmanPhone: saved })
    return true
  }

  /** It can be set once: a date that wasn't saved doesn't stay, so that it can be chosen again. */
  async function saveBirthday(BirthDayStr: string): Promise<void> {
    const former = profile.value
    if (!former) return
    profile.set({ ...former, BirthDayStr })
    const { Result, Message } = await orLook(
      UpdateCustomerJson({ paramJson: birthdayChange(session, BirthDayStr) }),
      async () => {
        const { data } = await askProfile(session)
        return data && data.BirthDayStr === BirthDayStr
      },
    )
    toast(Result ? '保存成功' : Message || '保存失败')
    if (!Result) profile.set(former)
  }

  async function saveHeadPicture(dataUrl: string): Promise<void> {
    const picture = await scaleHead(dataUrl)
    if (!picture) return toast('无法读取这张图片，请换一张')
    const { customerId, dbkey, manufacturersId: owner, ParentmanufacturersId: top } = session
    const { Result, Message } = await uploadHeadPicture({
      category: '48',
      imgdata: picture.data,
      bussessId: customerId,
      flag: 'edit',
      dbkey,
      manufacturersId: `${owner},${top}`,
      fileName: `${Date.now()}.jpg`,
    })
    toast(Result ? '保存成功' : Message || '上传失败，请稍后重试')
    if (Result) await profile.renew()
  }

  const { hasInput, forget } = editing
  return { profile, own: proxyRefs({ text, hasInput, save, forget }), saveBirthday, saveHeadPicture }
}
