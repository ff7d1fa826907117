import { proxyRefs, shallowRef } from 'vue'
import { base64Of } from '@/phone/device/scalePicture.ts'
import { toast } from '@/phone/dialogs.ts'
import type { ShopPhoto, ShopPhotoGroup } from '@/platform/customerDetail.ts'
import { GetCustomerImageSetting } from '@/platform/QorvwebCustomrOrderService.ts'
import { uploadShopPhoto } from '@/platform/uploads.ts'
import { useLater } from '@/shared/page/useLater.ts'
import { useRecord } from '@/shared/page/useRecord.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** The photos of a customer's shop, in the groups that the seller asks for. `ShopPhotos.vue` shows them. */
export function useShopPhotos(customerId: string) {
  const { session } = usePage()
  const { ParentmanufacturersId, manufacturersId, dbkey } = session

  const groups = useRecord(
    async () => {
      const reply = await GetCustomerImageSetting({
        mId: ParentmanufacturersId,
        affidataId: manufacturersId,
        customerId,
      })
      // A refusal means that there are no groups; without a reply nobody knows.
      return reply.failed ? reply : { ...reply, Result: true }
    },
    ({ ReturnObj }) => ReturnObj,
  )
  const hasChanges = shallowRef(false)
  /** The groups of the photos that are being uploaded. */
  const waiting = shallowRef<readonly string[]>([])
  const uploads = new Set<Promise<void>>()

  function change(id: string, changed: (photos: ShopPhoto[]) => ShopPhoto[]): void {
    groups.set(
      groups.value?.map((group) =>
        group.IdStr === id ? { ...group, ImgList: changed(group.ImgList ?? []) } : group,
      ),
    )
    hasChanges.value = true
  }

  const isFull = ({ IdStr, MaxQty, ImgList = [] }: ShopPhotoGroup): boolean =>
    MaxQty > 0 && ImgList.length + waiting.value.filter((id) => id === IdStr).length >= MaxQty

  const taking = useLater(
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

  async function upload(bussessId: string, dataUrl: string, fileName: string): Promise<void> {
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
    if (result !== '成功' || !Id) return toast('上传失败，请重新选择')
    change(bussessId, (photos) => [...photos, { Id, ImgUrl }])
  }

  const remove = ({ IdStr }: ShopPhotoGroup, photo: ShopPhoto) =>
    change(IdStr, (photos) => photos.filter((one) => one !== photo))

  /**
   * The ids of all photos, for the customer's record, which loses those that it doesn't name. Or why there are none to
   * name yet.
   */
  async function collect(): Promise<{ ImgList: string } | { refusal: string }> {
    await Promise.all(uploads)
    if (groups.state === 'failed' || groups.state === 'loading') await groups.refresh()
    if (groups.state === 'failed') return { refusal: '店铺照片加载失败，请稍后重试' }
    const all = groups.value ?? []
    const short = all.find(({ MinQty, ImgList = [] }) => ImgList.length < MinQty)
    if (short) return { refusal: `${short.Name}不能少于${short.MinQty}张` }
    return { ImgList: all.flatMap(({ ImgList = [] }) => ImgList.map(({ Id }) => Id)).join() }
  }

  return proxyRefs({ groups, waiting, hasChanges, isFull, add, remove, collect })
}

export type ShopPhotos = ReturnType<typeof useShopPhotos>
