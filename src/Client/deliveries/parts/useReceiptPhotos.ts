/*
 * Keeps the changes to a delivery's receipt photos on the phone until they are sent. `added` holds
 * new photos and `removed` the ids of deleted ones; `photos` lays both over the stored list. `add`
 * takes a picture from the browser or the app, and `send` uploads those that still have an
 * `upload`. The deletions aren't sent here: the caller passes `DelImgIds` on.
 */
import { computed, proxyRefs, shallowRef } from 'vue'
import { base64Of, scalePicture, type Size } from '@/phone/device/scalePicture.ts'
import { pickPicture, type Picture } from '@/phone/device/pictures.ts'
import { chooseAction, toast } from '@/phone/dialogs.ts'
import type { Settled } from '@/platform/call.ts'
import type { ReceiptPhoto } from '@/platform/delivery.ts'
import { OssUploadFile } from '@/platform/uploads.ts'
import { withPermission } from '@/shared/device/permission.ts'
import { takeOnePhoto, pickOnePicture } from '@/shared/device/pictures.ts'
import { useKeptPictures } from '@/shared/files/useKeptPictures.ts'
import { useUploads, type Named } from '@/shared/files/useUploads.ts'
import { useNewId } from '@/kit/sending/useNewId.ts'
import { usePage } from '@/kit/session/usePage.ts'

export const mostPhotos = 3

interface NewPhoto extends Named {
  /** As Base64 text. */
  imgdata: string
}

/**
 * A new photo starts with `upload` only, gains `IdStr` from the reply, and loses `upload` once it
 * counts as sent.
 */
interface Photo {
  src: string
  /** Its id on the platform, once it has one. */
  IdStr?: string
  /** What is still to be sent. */
  upload?: NewPhoto
}

const longestSide = 500

/** Scales a photo down to `longestSide`, which is enough for a proof of receipt. */
export function fitReceiptPhoto({ width, height }: Size): Size {
  // 1920 × 1080 gives 500 × 281, as 1080 * 500 / 1920 is 281.25. Smaller photos are never
  // enlarged.
  const longer = Math.max(width, height)
  if (longer <= longestSide) return { width, height }
  const fit = (side: number) => Math.round((side * longestSide) / longer)
  return { width: fit(width), height: fit(height) }
}

/** The photos of a delivery's receipt. Nothing changes on the platform before they are sent. */
export function useReceiptPhotos(bussessId: string, stored: () => readonly ReceiptPhoto[]) {
  const { view, session, side } = usePage()
  const { dbkey, manufacturersId, ParentmanufacturersId } = session
  const added = shallowRef<readonly Photo[]>([])
  const removed = shallowRef<readonly string[]>([])
  const photos = computed(() => {
    // An uploaded photo stays in `added` with its id. Once the stored list holds it as well, this
    // set keeps it from showing twice.
    const own = new Set(added.value.map(({ IdStr }) => IdStr))
    const kept = stored().filter(({ IdStr }) => !removed.value.includes(IdStr) && !own.has(IdStr))
    return [...kept.map(({ IdStr, ImgWebUrl }): Photo => ({ IdStr, src: ImgWebUrl })), ...added.value]
  })
  useKeptPictures(
    'receiptPhotos',
    useNewId(),
    () => ({ added: added.value, removed: removed.value }),
    (kept) => {
      // Kept photos go before those added meanwhile, so restoring overwrites nothing.
      added.value = [...kept.added, ...added.value]
      removed.value = [...kept.removed, ...removed.value]
    },
  )
  // Photos that have arrived have no `upload` and drop out here.
  const waiting = computed(() => added.value.flatMap(({ upload }) => upload ?? []))

  const owner = { bussessId, category: '155', flag: 'add' } as const
  const uploads = useUploads<NewPhoto>(owner, async ({ imgdata, name: fileName }) => {
    const ids = [manufacturersId, ParentmanufacturersId].join()
    const form = { fileName, ...owner, dbkey, manufacturersId: ids, imgdata }
    const reply = await OssUploadFile(form)
    const IdStr = reply.ReturnObj?.attIdList?.[0]
    // The reply is matched to its photo by file name. The copy keeps the same `upload` object,
    // which `send` later finds by identity.
    added.value = added.value.map((one) => (one.upload?.name === fileName ? { ...one, IdStr } : one))
    return reply
  })

  function keep(src: string, imgdata: string, extension: string): void {
    // `size` is the number of decoded bytes, not the length of the Base64 text, which is about a
    // third longer.
    const upload = { name: Date.now() + extension, size: atob(imgdata).length, imgdata }
    added.value = [...added.value, { src, upload }]
  }

  async function keepScaled(dataUrl: Picture['dataUrl']): Promise<void> {
    try {
      // Scaling may fail on a picture that can't be decoded; then nothing is added.
      const { data } = await scalePicture(dataUrl, fitReceiptPhoto)
      keep(`data:image/png;base64,${data}`, data, '.png')
    } catch {
      toast('图片无法读取，请重新选择')
    }
  }

  async function add(): Promise<void> {
    // In a browser the picked file is kept with its own type and extension; only the app's
    // pictures go through `keepScaled`.
    if (!view.inApp) {
      const picked = await pickPicture().catch(() => toast('图片无法读取，请重新选择'))
      if (picked) keep(picked.dataUrl, base64Of(picked.dataUrl), picked.extension)
      return
    }
    const source = await chooseAction(['拍照', '选择相册'])
    // Compared with undefined because the camera is choice 0, which is falsy too.
    if (source === undefined) return
    const isCamera = source === 0
    const rights = side === 'Manage' ? (isCamera ? '相机' : '相册') : isCamera ? '相册、储存' : '相机、储存'
    await withPermission({
      title: `为了方便你上传收货的图片，我们需要申请您设备的${rights}权限。`,
      type: isCamera ? 'photo' : 'album',
      callback: () => void (isCamera ? takeOnePhoto : pickOnePicture)((dataUrl) => void keepScaled(dataUrl)),
    })
  }

  function remove(index: number): void {
    // The index counts stored photos first, then added ones, as `sources` shows them.
    const photo = photos.value[index]
    // A photo without an id exists only here, so leaving `added` is enough. One that was just
    // uploaded needs both steps.
    if (photo?.IdStr) removed.value = [...removed.value, photo.IdStr]
    added.value = added.value.filter((one) => one !== photo)
  }

  /** Sends the new photos. After a failure, those that have arrived aren't sent again. */
  const send = (): Promise<Settled> =>
    uploads.send(waiting.value, (sent) => {
      // Only the `upload` goes; the photo stays in `added` so that it remains in sight.
      added.value = added.value.map((one) => (one.upload === sent ? { ...one, upload: undefined } : one))
    })

  return proxyRefs({
    sources: computed(() => photos.value.map(({ src }) => src)),
    isChanged: computed(() => waiting.value.length > 0 || removed.value.length > 0),
    /** The photos to delete, as the platform takes them. */
    DelImgIds: computed(() => removed.value.join()),
    progress: uploads.progress,
    add,
    remove,
    send,
  })
}
