/*
 * Keeps the photos of one shipment in step with the platform. Those already stored are listed at
 * the start, a new one is scaled, uploaded and then shown, and a removed one disappears once the
 * platform has confirmed it. `vouchers` gets a new array for each change, because a shallowRef
 * notices assignment only.
 */
import { proxyRefs, shallowRef } from 'vue'
import { pickPicture } from '@/phone/device/pictures.ts'
import { scalePicture } from '@/phone/device/scalePicture.ts'
import { chooseAction, toast } from '@/phone/dialogs.ts'
import { uploadVoucher } from '@/platform/uploads.ts'
import { fileOwner, useVoucherFiles } from '@/shared/deliveries/useVoucherFiles.ts'
import { takeOnePhoto, pickOnePicture } from '@/shared/device/pictures.ts'
import { usePage } from '@/kit/session/usePage.ts'

export const mostVouchers = 3

/** Photos that prove a shipment. They are stored as soon as they are taken, and gone as soon as they are removed. */
export function useVouchers(logisticsId: string) {
  const { view, session } = usePage()
  const { accountInfo, dbkey } = session
  const owner = accountInfo && fileOwner(accountInfo)
  const vouchers = shallowRef<readonly { attid: string; src: string }[]>([])
  // A count and not a flag, since several uploads can run at once.
  const waiting = shallowRef(0)
  const files = useVoucherFiles()

  /** Adds the photos that the platform has already: from before a reload, or uploaded without an answer. */
  async function list(): Promise<void> {
    const { data } = await files.list(logisticsId)
    if (!Array.isArray(data)) return
    // Known ids are skipped, so listing again adds no photo twice. Entries without an id are left
    // out.
    const known = new Set(vouchers.value.map(({ attid }) => attid))
    const found = data.map(({ IdStr, ImgWebUrl }) => ({ attid: IdStr, src: ImgWebUrl }))
    vouchers.value = [...vouchers.value, ...found.filter(({ attid }) => attid && !known.has(attid))]
  }
  void list()

  async function send(dataUrl: string) {
    waiting.value++
    try {
      const { data: imgdata } = await scalePicture(dataUrl, undefined, { jpeg: 1 })
      const { data, failed } = await uploadVoucher({
        imgdata,
        category: '104',
        dbkey,
        fileName: `${Date.now()}.jpg`,
        bussessId: logisticsId,
        flag: 'shipmentVoucherImg',
        manufacturersId: `${owner},${accountInfo?.ManufacturersId}`,
      })
      // After an upload without an answer the list tells whether the photo arrived: with 2 before
      // and 3 after, it is already shown and nothing more is to be done. Otherwise the checks
      // below report the failure.
      const before = vouchers.value.length
      if (failed) await list()
      if (vouchers.value.length > before) return
      if (data?.result !== '成功' || !data.attid) return toast('失败')
      vouchers.value = [...vouchers.value, { attid: data.attid, src: `data:image/jpeg;base64,${imgdata}` }]
    } catch {
      toast('图片无法读取，请重新选择')
    } finally {
      waiting.value--
    }
  }

  async function add(): Promise<void> {
    if (!view.inApp) {
      const picked = await pickPicture().catch(() => toast('图片无法读取，请重新选择'))
      return picked && send(picked.dataUrl)
    }
    // Isn't awaited, so `add` can end while the upload still runs; `waiting` tells of it.
    const take = (dataUrl: string) => void send(dataUrl)
    const way = await chooseAction(['打开拍照', '从手机相册选择'])
    if (way === 0) await takeOnePhoto(take, { without: () => toast('取消拍照') })
    else if (way === 1) await pickOnePicture(take)
  }

  async function remove(index: number): Promise<void> {
    // Holds the photo itself, because its index may have changed by the time the platform answers.
    const voucher = vouchers.value[index]
    if (!voucher) return
    const { Result } = await files.remove(logisticsId, voucher.attid)
    if (Result) vouchers.value = vouchers.value.filter((one) => one !== voucher)
    else toast('失败')
  }

  return proxyRefs({ vouchers, waiting, add, remove })
}
