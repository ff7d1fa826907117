import { computed, proxyRefs, shallowRef } from 'vue'
import { base64Of } from '@/phone/device/scalePicture.ts'
import { toast } from '@/phone/dialogs.ts'
import type { AsmxReply } from '@/platform/call.ts'
import { GetCustomerImageSetting, type ShopPhoto, type ShopPhotoGroup } from '@/platform/customerDetail.ts'
import { uploadShopPhoto } from '@/platform/uploads.ts'
import { isTemporary } from '@/kit/page/isTemporary.ts'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import { useLazyImport } from '@/kit/page/useLazyImport.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** What was done to the photos since the page was opened. */
interface PhotoChanges {
  /** By group. */
  added: Record<string, ShopPhoto[]>
  removed: string[]
}

/** The photos of a customer's shop, in the groups that the seller asks for. `ShopPhotos.vue` shows them. */
export function useShopPhotos(customerId: string, { isNew = false } = {}) {
  const { session } = usePage()
  const { ParentmanufacturersId, manufacturersId, dbkey } = session

  async function ask(): Promise<AsmxReply<ShopPhotoGroup[]>> {
    const asked = { mId: ParentmanufacturersId, affidataId: manufacturersId, customerId }
    const reply = await GetCustomerImageSetting(asked)
    // A seller who wants no photos may say so by a refusal.
    const wantsNone = !stored.value && !reply.Result && !reply.failed && !isTemporary(reply.Message)
    return wantsNone ? { ...reply, empty: true } : reply
  }
  const stored = useRecord(ask, ({ ReturnObj }) => ReturnObj)
  const changes = useKeptValue<PhotoChanges>('photos', () => ({ added: {}, removed: [] }), { typed: true })
  const groups = computed(() =>
    stored.value?.map((group) => {
      const { ImgList = [], IdStr } = group
      const { added, removed } = changes.value
      const own = (added[IdStr] ?? []).filter(({ Id }) => !ImgList.some((photo) => photo.Id === Id))
      return { ...group, ImgList: [...ImgList, ...own].filter(({ Id }) => !removed.includes(Id)) }
    }),
  )
  const idsOf = (some: readonly ShopPhotoGroup[] = []) =>
    some.flatMap(({ ImgList = [] }) => ImgList.map(({ Id }) => Id)).join()

  /** The groups of the photos that are being uploaded. */
  const waiting = shallowRef<readonly string[]>([])
  const uploads = new Set<Promise<boolean>>()

  const isFull = ({ IdStr, MaxQty, ImgList = [] }: ShopPhotoGroup): boolean =>
    MaxQty > 0 && ImgList.length + waiting.value.filter((id) => id === IdStr).length >= MaxQty

  const taking = useLazyImport(
    () => import('./takeShopPhoto.ts'),
    (code) => code,
  )
  const add = ({ IdStr }: ShopPhotoGroup) =>
    taking(({ takeShopPhoto }) =>
      takeShopPhoto((dataUrl, extension) => {
        const work = upload(IdStr, dataUrl, extension).finally(() => uploads.delete(work))
        uploads.add(work)
      }),
    )

  /** True when the platform has the photo. */
  async function upload(bussessId: string, dataUrl: string, fileName: string): Promise<boolean> {
    waiting.value = [...waiting.value, bussessId]
    const { data } = await uploadShopPhoto({
      imgdata: base64Of(dataUrl),
      category: '175',
      bussessId,
      flag: 'CustomerShopImage',
      dbkey,
      manufacturersId: [customerId, ParentmanufacturersId].join(),
      fileName,
    })
    const place = waiting.value.indexOf(bussessId)
    waiting.value = waiting.value.filter((_, index) => index !== place)
    const { result, attId: Id, saveNameUrl: ImgUrl = '' } = data ?? {}
    if (result !== '成功' || !Id) {
      toast('上传失败，请重新选择')
      return false
    }
    const { added, removed } = changes.value
    const photos = [...(added[bussessId] ?? []), { Id, ImgUrl }]
    changes.value = { added: { ...added, [bussessId]: photos }, removed }
    return true
  }

  function remove({ Id }: ShopPhoto): void {
    const { added, removed } = changes.value
    changes.value = { added, removed: [...removed, Id] }
  }

  /**
   * The ids of all photos, to be saved in the customer's record: a photo that isn't among them is lost, so those that
   * others have added are loaded first. Or a `refusal`, which says what is wrong with the photos.
   */
  async function collect(): Promise<{ ImgList: string } | { refusal: string }> {
    const areThere = await Promise.all(uploads)
    if (areThere.includes(false)) return { refusal: '有照片上传失败，请重新选择' }
    // Nobody has stored any photos of a new customer.
    if (!(await stored.renew()) && !isNew) return { refusal: '店铺照片加载失败，请稍后重试' }
    const all = groups.value ?? []
    const short = all.find(({ MinQty, ImgList }) => ImgList.length < MinQty)
    if (short) return { refusal: `${short.Name}不能少于${short.MinQty}张` }
    const { added } = changes.value
    const full = all.find(
      ({ IdStr, MaxQty, ImgList }) => MaxQty > 0 && ImgList.length > MaxQty && added[IdStr]?.length,
    )
    if (full) return { refusal: `${full.Name}不能多于${full.MaxQty}张` }
    return { ImgList: idsOf(all) }
  }

  return proxyRefs({
    stored,
    /** False once it is known that the seller wants none. */
    isAsked: computed(() => stored.state !== 'missing'),
    groups,
    waiting,
    hasChanges: computed(() => idsOf(groups.value) !== idsOf(stored.value)),
    isFull,
    add,
    remove,
    collect,
  })
}

export type ShopPhotos = ReturnType<typeof useShopPhotos>
