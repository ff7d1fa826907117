/*
 * Lets the user choose an avatar for a customer, scales it and uploads it under the customer's id,
 * with `changePicture` as the entry and `upload` running inside `waitFor`.
 */
import type { Ref } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { uploadAvatar } from '@/platform/uploads.ts'
import { chooseAvatar, scaleAvatar } from '@/shared/mine/avatar.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { usePage } from '@/kit/session/usePage.ts'
import type { CustomerPage } from './useCustomerPage.ts'

/** Uploads a new avatar for the customer. The page shows it as `picture` at once. */
export function useCustomerPicture({ cid, record }: CustomerPage, picture: Ref<string | undefined>) {
  const { view, session } = usePage()
  const { waitFor } = useWaiting()

  async function upload(dataUrl: string): Promise<void> {
    const scaled = await scaleAvatar(dataUrl)
    if (!scaled) return toast('无法读取这张图片，请换一张')
    // Set only once scaling has worked, so an unreadable image leaves the old picture in place.
    // The page shows the image as chosen, while the scaled data is what is sent.
    picture.value = dataUrl
    const { ParentId, ManufacturersId } = record.value ?? {}
    const { Result, Message } = await uploadAvatar({
      imgdata: scaled.data,
      category: '48',
      bussessId: cid,
      flag: 'headImg',
      dbkey: session.dbkey,
      manufacturersId: `${ParentId},${ManufacturersId}`,
      fileName: `${Date.now()}.jpg`,
    })
    // An empty `Message` counts as none, and the general text is shown.
    toast(Result ? '已上传' : Message || '上传失败，请稍后重试')
  }

  const changePicture = () => chooseAvatar(view, (dataUrl) => void waitFor(upload(dataUrl)))

  return { changePicture }
}
