import { computed, shallowRef } from 'vue'
import { base64Of, scalePicture } from '@/phone/device/scalePicture.ts'
import { toast } from '@/phone/dialogs.ts'
import { uploadProductPictures, type NewPictureEntry, type StoredPicture } from '@/platform/goodsEdit.ts'
import { captureImageStore, getAlbumStore } from '@/shared/device/pictures.ts'
import { useKeptPictures } from '@/shared/files/useKeptPictures.ts'
import { randomNumber8 } from '@/shared/sending/randomNumber8.ts'
import type { useNewId } from '@/shared/sending/useNewId.ts'
import { usePage } from '@/shared/session/usePage.ts'

export const mostPictures = 8
const mostMegabytes = 5

/** A picture on the screen: one that the platform has, or one that was chosen now. */
export interface PictureTile {
  id: string
  address: string
  /** As it travels. */
  chosen?: NewPictureEntry
}

/** In megabytes, as people read them. */
const sizeOf = (dataUrl: string) => Math.round((base64Of(dataUrl).length * 0.75 * 100) / 1024 / 1024) / 100

const tileOf = ({ IdStr, ImgWebUrl }: StoredPicture): PictureTile => ({ id: IdStr, address: ImgWebUrl })

/** The pictures of a product, in their order. */
export function usePictures(page: ReturnType<typeof useNewId>, stored: () => readonly StoredPicture[]) {
  const { session } = usePage()
  /** Undefined until something is changed. */
  const changed = shallowRef<readonly PictureTile[]>()
  const tiles = computed<readonly PictureTile[]>(() => changed.value ?? stored().map(tileOf))
  /** What the platform had when the first of them was touched. */
  let known: readonly StoredPicture[] | undefined
  /** The platform has had these already, under names of its own. */
  const isSent = shallowRef(false)
  let read = 0
  useKeptPictures(
    'productPictures',
    page,
    () => ({ shown: changed.value, known, isSent: isSent.value, read }),
    (kept) => {
      if (changed.value) return
      known = kept.known
      isSent.value = kept.isSent
      read = kept.read
      changed.value = kept.shown
    },
  )

  function change(shown: readonly PictureTile[]): void {
    known ??= stored()
    changed.value = shown
  }

  async function add(dataUrl: string): Promise<void> {
    if (tiles.value.length >= mostPictures) return
    if (sizeOf(dataUrl) >= mostMegabytes) return toast('请选择小于5M的图片')
    const picture = await scalePicture(dataUrl).catch(() => undefined)
    if (!picture || tiles.value.length >= mostPictures) return
    const id = randomNumber8()
    const chosen: NewPictureEntry = { fileName: '', base64: picture.data, index: ++read, addid: id }
    change([...tiles.value, { id, address: dataUrl, chosen }])
  }

  async function addFiles(files: readonly File[]): Promise<void> {
    for (const file of files) {
      const dataUrl = await new Promise<string>((resolve) => {
        const reader = new FileReader()
        reader.onloadend = () => resolve(typeof reader.result === 'string' ? reader.result : '')
        reader.readAsDataURL(file)
      })
      // One that can't be read is passed over.
      if (dataUrl) await add(dataUrl)
    }
  }

  function move(from: number, to: number): void {
    const order = [...tiles.value]
    order.splice(to, 0, ...order.splice(from, 1))
    change(order)
  }

  /** False when they aren't there: then the product isn't saved either. What is as it was isn't sent. */
  async function upload(Pid: string, flag: 'add' | 'edit'): Promise<boolean> {
    if (!changed.value) return true
    // What others have added meanwhile stays.
    const isForeign = ({ IdStr }: StoredPicture) =>
      !isSent.value && !known?.some((one) => one.IdStr === IdStr)
    const shown = [...changed.value, ...stored().filter(isForeign).map(tileOf)]
    const added = shown.flatMap(({ chosen }) => chosen ?? [])
    const { dbkey, manufacturersId, ParentmanufacturersId } = session
    const { Result, failed } = await uploadProductPictures({
      category: '1',
      imgdata: '',
      dbkey,
      flag,
      manufacturersId: [manufacturersId, Pid, ParentmanufacturersId].join(),
      bussessId: Pid,
      fileName: added.map(() => 'imgName'),
      id: added.map(({ addid }) => addid),
      filesBase64: added,
      productImgSort: shown.map(({ id, chosen }, index) => ({
        id,
        fileName: '',
        orderIndex: String(index + 1),
        flag: chosen ? 'add' : 'edit',
      })),
      fileJson: stored().filter(({ IdStr }) => !shown.some(({ id }) => id === IdStr)),
    })
    if (Result) isSent.value = true
    else toast(failed ? '上传图片失败，请稍后再试' : '上传图片失败')
    return Result
  }

  return {
    tiles,
    hasChanges: computed(() => changed.value !== undefined),
    takePhoto: () => captureImageStore((dataUrl) => void add(dataUrl)),
    pick: () => getAlbumStore((dataUrl) => void add(dataUrl)),
    addFiles,
    move,
    remove: (index: number) => change(tiles.value.filter((_, place) => place !== index)),
    upload,
  }
}

export type ProductPictures = ReturnType<typeof usePictures>
