import { computed, shallowRef, watch } from 'vue'
import { pickPictures } from '@/phone/device/pictures.ts'
import { base64Of, scalePicture } from '@/phone/device/scalePicture.ts'
import { toast } from '@/phone/dialogs.ts'
import type { Settled } from '@/platform/call.ts'
import { uploadProductPictures, type NewPictureEntry, type StoredPicture } from '@/platform/goodsEdit.ts'
import { takeOnePhoto } from '@/shared/device/pictures.ts'
import { useKeptPictures } from '@/shared/files/useKeptPictures.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import { newRecordId } from '@/kit/session/newRecordId.ts'
import type { useNewId } from '@/kit/sending/useNewId.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { arrivedAs, isSameOrder, mergeTiles, type PictureTile } from './pictureTiles.ts'

export const mostPictures = 8
const mostMegabytes = 5

/** Size of a picture in megabytes, to two decimals. */
const sizeOf = (dataUrl: string) => Math.round((base64Of(dataUrl).length * 0.75 * 100) / 1024 / 1024) / 100

const tileOf = ({ IdStr, ImgWebUrl }: StoredPicture): PictureTile => ({ id: IdStr, address: ImgWebUrl })

interface Arranged {
  tiles: readonly PictureTile[]
  /** The platform's pictures when `tiles` was last changed, to tell what others have changed since. */
  before: readonly PictureTile[]
  /** How many pictures were added here so far: numbers the next one. */
  read: number
  /** What went to the platform last. */
  sent?: { tiles: readonly PictureTile[]; before: readonly PictureTile[]; isAnswered?: boolean }
}

/** The pictures of a product, in their order. `record` is what the platform has of it. */
export function usePictures(
  page: ReturnType<typeof useNewId>,
  record: { value: { ProductImgList: StoredPicture[] } | undefined; renew: () => Promise<boolean> },
) {
  const { session } = usePage()
  const { waitFor } = useWaiting()
  const storedPictures = () => record.value?.ProductImgList ?? []
  const stored = computed(() => storedPictures().map(tileOf))
  /** The pictures as arranged here; undefined until something is changed. */
  const own = shallowRef<Arranged>()
  const tiles = computed(() =>
    own.value ? mergeTiles(own.value.before, own.value.tiles, stored.value) : stored.value,
  )
  useKeptPictures(
    'productPictures',
    page,
    () => ({ own: own.value }),
    (kept) => (own.value ??= kept.own),
  )

  /** Replaces sent pictures by the platform's copies of them, which have other ids. */
  function recognise(): void {
    if (!own.value?.sent) return
    const { tiles: mine, read, sent } = own.value
    const arrived = arrivedAs(sent.tiles, sent.before, stored.value)
    if (!arrived) return
    const asStored = (tile: PictureTile) => arrived.get(tile.id) ?? tile
    own.value = { tiles: mine.map(asStored), before: sent.tiles.map(asStored), read }
  }
  watch([stored, own], recognise, { flush: 'sync' })

  const arrange = (shown: readonly PictureTile[], read = own.value?.read ?? 0) =>
    void (own.value = { ...own.value, tiles: shown, before: stored.value, read })

  async function add(dataUrl: string): Promise<void> {
    if (tiles.value.length >= mostPictures) return
    if (sizeOf(dataUrl) >= mostMegabytes) return toast('请选择小于5M的图片')
    const picture = await scalePicture(dataUrl).catch(() => undefined)
    if (!picture || tiles.value.length >= mostPictures) return
    const id = newRecordId()
    const index = (own.value?.read ?? 0) + 1
    const chosen: NewPictureEntry = { fileName: '', base64: picture.data, index, addid: id }
    arrange([...tiles.value, { id, address: dataUrl, chosen }], index)
  }

  async function addAll(dataUrls: readonly string[]): Promise<void> {
    for (const dataUrl of dataUrls) await add(dataUrl)
  }
  async function pick(): Promise<void> {
    const room = mostPictures - tiles.value.length
    // Pictures that can't be read are left out.
    const picked = await pickPictures(room).catch(() => [])
    if (picked.length > room) toast(`最多上传${mostPictures}张图片`)
    // Blocks the page while pictures are scaled: the product mustn't be published without them.
    await waitFor(addAll(picked.map(({ dataUrl }) => dataUrl)))
  }

  function move(from: number, to: number): void {
    const order = [...tiles.value]
    order.splice(to, 0, ...order.splice(from, 1))
    arrange(order)
  }

  /** Uploads the pictures if they have changed. Returns only a failure: then the product isn't saved either. */
  async function upload(Pid: string, flag: 'add' | 'edit'): Promise<Settled | undefined> {
    const shown = tiles.value
    const former = own.value?.sent
    if (isSameOrder(shown, stored.value) || (former?.isAnswered && isSameOrder(shown, former.tiles))) return
    const added = shown.flatMap(({ chosen }) => chosen ?? [])
    // Others may have added some meanwhile.
    if (added.length && shown.length > mostPictures)
      return {
        Result: false,
        Message: `最多上传${mostPictures}张图片，请先移除${shown.length - mostPictures}张`,
      }
    const sent = { tiles: shown, before: stored.value }
    own.value = { tiles: shown, before: stored.value, read: own.value?.read ?? 0, sent }
    const { dbkey, manufacturersId, ParentmanufacturersId } = session
    const request = uploadProductPictures({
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
      fileJson: storedPictures().filter(({ IdStr }) => !shown.some(({ id }) => id === IdStr)),
    })
    const reply = await verifyIfLost(request, async () =>
      flag === 'edit' && (await record.renew()) ? !own.value?.sent : undefined,
    )
    if (!reply.Result)
      return { Result: false, Message: reply.failed ? '上传图片失败，请稍后再试' : '上传图片失败' }
    if (own.value.sent) own.value = { ...own.value, sent: { ...sent, isAnswered: true } }
    return undefined
  }

  return {
    tiles,
    hasChanges: computed(() => !isSameOrder(tiles.value, stored.value)),
    takePhoto: () => takeOnePhoto((dataUrl) => void waitFor(add(dataUrl))),
    pick,
    move,
    remove: (index: number) => arrange(tiles.value.filter((_, place) => place !== index)),
    upload,
  }
}

export type ProductPictures = ReturnType<typeof usePictures>
