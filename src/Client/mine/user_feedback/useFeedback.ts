import { proxyRefs, shallowRef } from 'vue'
import { base64Of, scalePicture } from '@/phone/device/scalePicture.ts'
import { pickPictures, type Picture } from '@/phone/device/pictures.ts'
import { alert, toast } from '@/phone/dialogs.ts'
import { OssUploadFile } from '@/platform/uploads.ts'
import { withPermission } from '@/shared/device/permission.ts'
import { useKeptPictures } from '@/shared/files/useKeptPictures.ts'
import { sendFeedback, useFeedbackId } from '@/shared/mine/feedback.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { useNewId } from '@/kit/sending/useNewId.ts'
import { usePage } from '@/kit/session/usePage.ts'

export const mostPictures = 9

/** Milliseconds between two uploads: all at once would block a phone's network. */
const gap = 500

interface FeedbackPicture {
  /** A JPEG as data URL. */
  src: string
  isStored: boolean
}

/** The pictures of a feedback, and how it is sent. */
export function useFeedback() {
  const { session } = usePage()
  const { waitFor } = useWaiting()
  const imagesList = shallowRef<readonly FeedbackPicture[]>([])
  const { feedbackId, forget } = useFeedbackId()
  useKeptPictures(
    'feedbackPictures',
    useNewId(),
    () => ({ list: imagesList.value }),
    ({ list }) => (imagesList.value = [...list, ...imagesList.value]),
  )

  const chooseImage = () =>
    withPermission({
      title: '为方便您填写意见反馈，我们需要申请您设备的存储、相册权限',
      type: 'album',
      callback: () => void pick(),
    })

  async function pick(): Promise<void> {
    const left = mostPictures - imagesList.value.length
    try {
      const picked = await pickPictures(left)
      const fitting = await waitFor(Promise.all(picked.slice(0, left).map(compressImage)))
      imagesList.value = [...imagesList.value, ...fitting]
      if (picked.length > left) await alert(`最多只能选择${left}张图片`)
    } catch (error) {
      console.warn('A picture could not be read', error)
      toast('图片无法读取，请重新选择')
    }
  }

  async function compressImage({ dataUrl }: Picture): Promise<FeedbackPicture> {
    const { data } = await scalePicture(dataUrl, undefined, { jpeg: 0.7 })
    return { src: `data:image/jpeg;base64,${data}`, isStored: false }
  }

  /** Deletes a picture. The platform may have it already, so the others are sent again under a new id. */
  function deleteImage(index: number): void {
    forget()
    imagesList.value = imagesList.value
      .filter((_, at) => at !== index)
      .map(({ src }) => ({ src, isStored: false }))
  }

  /**
   * Uploads the pictures, but waits no longer once one gets no answer: the text matters more. Returns why one was
   * refused.
   */
  async function uploadImage(bussessId: string): Promise<string> {
    let refusal = ''
    const waiting = [...imagesList.value.entries()].filter(([, { isStored }]) => !isStored)
    const uploads = waiting.map(async ([index, picture], turn) => {
      await new Promise((resolve) => setTimeout(resolve, turn * gap))
      const { failed, Result, Message } = await OssUploadFile({
        imgdata: base64Of(picture.src),
        category: '117',
        bussessId,
        flag: 'add',
        dbkey: session.dbkey,
        manufacturersId: [session.manufacturersId, session.ParentmanufacturersId].join(),
        fileName: `${index}.jpg`,
      })
      if (failed) throw new Error(`Picture ${index} was not sent: ${failed}`)
      if (!Result) return void (refusal ||= Message || '上传失败')
      imagesList.value = imagesList.value.map((one) => (one === picture ? { ...one, isStored: true } : one))
    })
    await Promise.all(uploads).catch((error: unknown) => console.warn(error))
    return refusal
  }

  /** Sends the pictures, then the text. Returns why either was refused; "" when it wasn't. */
  async function send(Content: string, Phone: string): Promise<{ refusal: string; pictures: string }> {
    const AttachmentId = await feedbackId()
    if (!AttachmentId) return { refusal: '提交失败', pictures: '' }
    const pictures = await uploadImage(AttachmentId)
    return { refusal: await sendFeedback(Content, Phone, AttachmentId), pictures }
  }

  return proxyRefs({
    imagesList,
    chooseImage,
    deleteImage,
    submit: (content: string, phone: string) => waitFor(send(content, phone)),
  })
}
