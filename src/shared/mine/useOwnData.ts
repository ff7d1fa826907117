import { toast } from '@/phone/dialogs.ts'
import { UpdateCustomerJson, type CustomerChange } from '@/platform/QorvwebCustomrOrderService.ts'
import type { CustomerProfile } from '@/platform/records.ts'
import { uploadHeadPicture } from '@/platform/uploads.ts'
import { refusalOf, type OwnField } from './contactFields.ts'
import { scaleHead } from './headPicture.ts'
import { askProfile } from './profile.ts'
import { useProfile } from './useProfile.ts'
import { orLook } from '@/shared/sending/lostAnswer.ts'
import { storage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { birthdayChange, contactChange } from './ownData.ts'

/** The customer's own data, and what they change of it. */
export function useOwnData(nameLabel?: string) {
  const { session, checkOwnAccount } = usePage()
  const profile = useProfile()

  /** True once the platform has it; what is shown follows then. */
  async function send(paramJson: CustomerChange, change: Partial<CustomerProfile>): Promise<boolean> {
    const isAsSent = (data: CustomerProfile) =>
      Object.entries(change).every(([name, value]) => data[name as keyof CustomerProfile] === value)
    const { Result, Message, failed } = await orLook(UpdateCustomerJson({ paramJson }), async () => {
      const { data } = await askProfile(session)
      return data && isAsSent(data)
    })
    toast(Result ? '保存成功' : failed ? Message : '保存失败')
    if (Result && profile.value) profile.set({ ...profile.value, ...change })
    return Result
  }

  async function save(name: OwnField, typed: string): Promise<boolean> {
    const text = typed.trim()
    const refusal = refusalOf(name, text, nameLabel)
    if (refusal) toast(refusal)
    if (refusal || !profile.value || !checkOwnAccount()) return false
    // All fields are sent: the others as they are now, not as they were when the page was opened.
    if (!(await profile.renew()) && profile.failure) {
      toast(profile.failure)
      return false
    }
    const change = { [name]: text }
    if (!(await send(contactChange(session, { ...profile.value, ...change }), change))) return false
    const customer = storage.get('customerInfo')
    if (customer && name === 'LinkmanPhone') storage.set('customerInfo', { ...customer, LinkmanPhone: text })
    return true
  }

  /** It can be set once: a date that wasn't saved doesn't stay, so that it can be chosen again. */
  async function saveBirthday(BirthDayStr: string): Promise<void> {
    const former = profile.value
    if (!former) return
    profile.set({ ...former, BirthDayStr })
    if (!(await send(birthdayChange(session, BirthDayStr), { BirthDayStr }))) profile.set(former)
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

  return { profile, save, saveBirthday, saveHeadPicture }
}
