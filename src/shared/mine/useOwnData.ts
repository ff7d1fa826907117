/*
 * Lets customers change their contact texts, birthday and avatar, all on one shared profile
 * record. Texts go through the form of useOwnTexts, which calls back here to send them and to
 * store what was saved. The birthday is put into the record before it is sent and taken back on
 * failure, whereas a new avatar shows only after the record is loaded again.
 */
import { toast } from '@/phone/dialogs.ts'
import { UpdateCustomerJson } from '@/platform/profile.ts'
import { uploadAvatar } from '@/platform/uploads.ts'
import { verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import { storage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'
import type { OwnField } from './contactFields.ts'
import { scaleAvatar } from './avatar.ts'
import { birthdayChange, contactChange } from './ownData.ts'
import { askProfile } from './profile.ts'
import { useOwnTexts } from './useOwnTexts.ts'
import { useProfile } from './useProfile.ts'

/** The customer's own data, and what they change of it: `only` for a page that changes one text. */
export function useOwnData({ only, nameLabel = '昵称' }: { only?: OwnField; nameLabel?: string } = {}) {
  const { session, checkOwnAccount } = usePage()
  const profile = useProfile()

  const own = useOwnTexts(profile, {
    only,
    nameLabel,
    mayChange: () => checkOwnAccount(),
    send: (texts) => UpdateCustomerJson({ paramJson: contactChange(session, texts) }),
    saved(texts) {
      // Updates the loaded record without asking the platform again; the fields that aren't texts
      // stay as they are.
      if (profile.value) profile.set({ ...profile.value, ...texts })
      // The stored customer keeps a phone number of its own, which would otherwise remain the old
      // one.
      const customer = storage.get('customerInfo')
      if (customer) storage.set('customerInfo', { ...customer, LinkmanPhone: texts.LinkmanPhone })
    },
  })

  /** Saves the birthday, which can be set once. One that wasn't saved doesn't stay, so that it can be chosen again. */
  async function saveBirthday(BirthDayStr: string): Promise<void> {
    // Kept for putting back on failure. Until the profile has loaded there is nothing to put back,
    // so nothing is sent.
    const former = profile.value
    if (!former) return
    profile.set({ ...former, BirthDayStr })
    const { Result, Message } = await verifyIfLost(
      UpdateCustomerJson({ paramJson: birthdayChange(session, BirthDayStr) }),
      async () => {
        // Reads the profile anew and compares birthdays: if the platform already holds the chosen
        // one, the change did arrive.
        const { data } = await askProfile(session)
        return data && data.BirthDayStr === BirthDayStr
      },
    )
    toast(Result ? '保存成功' : Message || '保存失败')
    if (!Result) profile.set(former)
  }

  async function saveAvatar(dataUrl: string): Promise<void> {
    const picture = await scaleAvatar(dataUrl)
    // Without a readable picture nothing is uploaded.
    if (!picture) return toast('无法读取这张图片，请换一张')
    const { customerId, dbkey, manufacturersId: owner, ParentmanufacturersId: top } = session
    const { Result, Message } = await uploadAvatar({
      category: '48',
      imgdata: picture.data,
      bussessId: customerId,
      flag: 'edit',
      dbkey,
      manufacturersId: `${owner},${top}`,
      fileName: `${Date.now()}.jpg`,
    })
    toast(Result ? '保存成功' : Message || '上传失败，请稍后重试')
    // The platform decides the picture's name and address, so the record is fetched again rather
    // than patched.
    if (Result) await profile.renew()
  }

  return { profile, own, saveBirthday, saveAvatar }
}
