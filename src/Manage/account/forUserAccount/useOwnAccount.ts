import { toast } from '@/phone/dialogs.ts'
import { GetOwnAccount, UpdateOwnAccount } from '@/platform/Account.ts'
import { uploadHeadPicture } from '@/platform/uploads.ts'
import { nameLabel, refusalOf, type OwnField } from '@/shared/mine/contactFields.ts'
import { scaleHead } from '@/shared/mine/headPicture.ts'
import { useRecord } from '@/shared/page/useRecord.ts'
import { orLook } from '@/shared/sending/lostAnswer.ts'
import { storage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** The logged-in account's own data, and what its owner changes of it. */
export function useOwnAccount() {
  const { session } = usePage()
  const own = useRecord(
    () => GetOwnAccount({}),
    ({ BizData }) => BizData,
  )

  async function save(name: OwnField, typed: string): Promise<boolean> {
    const text = typed.trim()
    const refusal = refusalOf(name, text, nameLabel)
    if (refusal) toast(refusal)
    if (refusal || !own.value) return false
    // All fields are sent: the others as they are by now.
    if (!(await own.renew()) && own.failure) {
      toast(own.failure)
      return false
    }
    const changed = { ...own.value, [name]: text }
    const { LinkmanName, LinkmanPhone, Position, Qq, Email } = changed
    const { Result, Message } = await orLook(
      UpdateOwnAccount({ LinkmanName, LinkmanPhone, Position, Qq, Email }),
      async () => {
        const { BizData } = await GetOwnAccount({})
        return BizData && BizData[name] === text
      },
    )
    toast(Result ? '保存成功' : Message || '保存失败')
    if (!Result) return false
    own.set(changed)
    const account = storage.get('accountInfo')
    if (account && account.Id === session.SystemUserId)
      storage.set('accountInfo', { ...account, Name: LinkmanName, Phone: LinkmanPhone, Email })
    return true
  }

  async function saveHeadPicture(dataUrl: string): Promise<void> {
    const picture = await scaleHead(dataUrl)
    if (!picture) return toast('无法读取这张图片，请换一张')
    const { accountInfo: account, SystemUserId = '', dbkey } = session
    const ownsItself = account?.Type === 2 || account?.Type === 5
    const { Result, Message } = await uploadHeadPicture({
      imgdata: picture.data,
      category: '48',
      bussessId: SystemUserId,
      flag: 'headImg',
      dbkey,
      manufacturersId: `${ownsItself ? account.Id : account?.ParentId},${account?.ManufacturersId}`,
      fileName: `${Date.now()}.jpg`,
    })
    toast(Result ? '保存成功' : Message || '上传失败，请稍后重试')
    if (Result) await own.renew()
  }

  return { own, save, saveHeadPicture }
}
