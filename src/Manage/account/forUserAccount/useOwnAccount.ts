/*
 * Loads the logged-in account's record and saves its texts and its avatar. Saved texts are merged
 * into `own` and into the stored `accountInfo`, while a saved avatar makes `own` load again.
 */
import { toast } from '@/phone/dialogs.ts'
import { GetOwnAccount, UpdateOwnAccount } from '@/platform/Account.ts'
import { AccountType } from '@/platform/records.ts'
import { uploadAvatar } from '@/platform/uploads.ts'
import { nameLabel } from '@/shared/mine/contactFields.ts'
import { scaleAvatar } from '@/shared/mine/avatar.ts'
import { useOwnTexts } from '@/shared/mine/useOwnTexts.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { storage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** The logged-in account's own data, and what its owner changes of it. */
export function useOwnAccount() {
  const { session } = usePage()
  const own = useRecord(
    () => GetOwnAccount({}),
    ({ BizData }) => BizData,
  )

  const texts = useOwnTexts(own, {
    nameLabel,
    send: UpdateOwnAccount,
    saved(changed) {
      // Merging keeps the fields that weren't edited; a record that isn't loaded has nothing to
      // merge into.
      if (own.value) own.set({ ...own.value, ...changed })
      const account = storage.get('accountInfo')
      const { LinkmanName: Name, LinkmanPhone: Phone, Email } = changed
      // The stored copy is changed only when it belongs to this session's user, so another
      // account's name and phone aren't overwritten.
      if (account && account.Id === session.SystemUserId)
        storage.set('accountInfo', { ...account, Name, Phone, Email })
    },
  })

  async function saveAvatar(dataUrl: string): Promise<void> {
    const picture = await scaleAvatar(dataUrl)
    if (!picture) return toast('无法读取这张图片，请换一张')
    const { accountInfo: account, SystemUserId = '', dbkey } = session
    // Customers and suppliers are sent with their own `Id` as the owner, other types of account
    // with their `ParentId`.
    const ownsItself = account?.Type === AccountType.customer || account?.Type === AccountType.supplier
    const { Result, Message } = await uploadAvatar({
      imgdata: picture.data,
      category: '48',
      bussessId: SystemUserId,
      flag: 'headImg',
      dbkey,
      manufacturersId: `${ownsItself ? account.Id : account?.ParentId},${account?.ManufacturersId}`,
      fileName: `${Date.now()}.jpg`,
    })
    toast(Result ? '保存成功' : Message || '上传失败，请稍后重试')
    // Nothing about the new picture is merged here, so the record is read again.
    if (Result) await own.renew()
  }

  return { own, texts, saveAvatar }
}
