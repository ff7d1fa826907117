/*
 * Lets the user choose pictures, scales them down and uploads them at once, several side by side.
 * Finished ones go into a kept list, running ones are counted in waiting and held in a set, and
 * both numbers limit the next choice. Before sending the form, collect waits for the running
 * uploads and returns the ids.
 */
import { proxyRefs, shallowRef } from 'vue'
import { pickPictures, type Picture } from '@/phone/device/pictures.ts'
import { scalePicture, type Size } from '@/phone/device/scalePicture.ts'
import { alert, toast } from '@/phone/dialogs.ts'
import { uploadShopPhoto } from '@/platform/uploads.ts'
import { withPermission } from '@/shared/device/permission.ts'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import { usePage } from '@/kit/session/usePage.ts'

export const mostPictures = 6
const longestSide = 1600

/**
 * Keeps the proportions and never enlarges: 3200 by 2400 has the share 0.5 and becomes 1600 by
 * 1200, while 800 by 600 stays.
 */
function fit({ width, height }: Size): Size {
  const share = Math.min(1, longestSide / Math.max(width, height))
  return { width: Math.round(width * share), height: Math.round(height * share) }
}

/** The pictures of a firm that wants to join. Each goes to the platform as soon as it is chosen, so a reload keeps them. */
export function useJoinPictures(applyId: string) {
  const { view, session } = usePage()
  const kept = useKeptValue<{ list: { Id: string; ImgUrl: string }[] }>('photos', () => ({ list: [] }), {
    typed: true,
  })
  const waiting = shallowRef(0)
  const uploads = new Set<Promise<unknown>>()

  async function choose(): Promise<void> {
    if (!view.inApp) return pick()
    await withPermission({
      title: '为方便您上传加盟图片，我们需要申请您设备的存储、相册权限',
      type: 'album',
      callback: () => void pick(),
    })
  }

  async function pick(): Promise<void> {
    // Running uploads take up places too: with 3 kept and 1 waiting, 2 are left.
    const left = mostPictures - kept.value.list.length - waiting.value
    // A failed choice becomes undefined after the toast, so the loop below has nothing to do.
    const picked = await pickPictures(left).catch(() => void toast('图片无法读取，请重新选择'))
    for (const picture of picked?.slice(0, left) ?? []) {
      // A failed send ends inside upload as a toast, so it neither rejects here nor makes collect
      // fail.
      const work = upload(picture).finally(() => uploads.delete(work))
      uploads.add(work)
    }
    if (picked && picked.length > left) await alert(`最多只能选择${left}张图片`)
  }

  async function upload({ dataUrl }: Picture): Promise<void> {
    waiting.value++
    const Id = await send(dataUrl).catch(() => undefined)
    waiting.value--
    // The list is read after the upload, so parallel uploads don't overwrite each other; pictures
    // stand in the order in which they finish.
    if (Id) kept.value = { list: [...kept.value.list, Id] }
    else toast('上传失败，请重新选择')
  }

  async function send(dataUrl: string) {
    const { data: imgdata } = await scalePicture(dataUrl, fit, { jpeg: 0.8 })
    const { data } = await uploadShopPhoto({
      imgdata,
      category: '175',
      bussessId: applyId,
      flag: 'CustomerShopImage',
      dbkey: session.dbkey,
      manufacturersId: [applyId, session.ParentmanufacturersId].join(),
      fileName: `${Date.now()}.jpg`,
    })
    const { result, attId: Id, saveNameUrl: ImgUrl = '' } = data ?? {}
    // Without the success word or an id the result is undefined, which upload treats like a thrown
    // error.
    return result === '成功' && Id ? { Id, ImgUrl } : undefined
  }

  function remove(index: number): void {
    kept.value = { list: kept.value.list.filter((_, at) => at !== index) }
  }

  /** The ids of the pictures, once all are uploaded. */
  async function collect(): Promise<string> {
    await Promise.all(uploads)
    return kept.value.list.map(({ Id }) => Id).join()
  }

  return proxyRefs({ kept, waiting, choose, remove, collect })
}
