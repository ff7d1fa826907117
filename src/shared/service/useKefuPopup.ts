/*
 * Asks for the code pictures of a shop or the company and opens the popup once there are some.
 * Both ways end in `showPictures`, so an empty list gets the same toast everywhere.
 */
import { reactive, ref, shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { waiting } from '@/phone/waiting.ts'
import * as DeliverShop from '@/platform/DeliverShop.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { useGoodsLog } from './useGoodsLog.ts'

/** The codes by which a customer reaches a shop's or the company's service in WeChat; `KefuPopup` shows them. */
export function useKefuPopup() {
  const { session } = usePage()
  const { tellGoodsLog } = useGoodsLog()
  const shown = ref(false)
  const pictures = shallowRef<readonly string[]>([])

  function showPictures(list: readonly string[] | undefined): void {
    // Returns before `shown` is set, so the popup never opens empty.
    if (!list?.length) return toast('当前客服不在线，请稍后再联系')
    pictures.value = list
    shown.value = true
  }

  async function showServiceCodes(type: 'store' | 'company', shopId = '', productId = ''): Promise<void> {
    if (type === 'company') {
      const reply = await waiting.until(DeliverShop.GetCompanyQRCode({}))
      if (reply.failed) return toast(reply.Message)
      // A refusal that isn't a failed call becomes an empty list and reads as nobody being online.
      return showPictures(reply.Result ? reply.BizData?.CSQRCodeList : [])
    }
    const reply = await waiting.until(
      DeliverShop.GetShopCustomerService({
        shopAffiDataId: shopId,
        mid: session.ParentmanufacturersId ?? '',
      }),
    )
    if (reply.failed) return toast(reply.Message)
    showPictures(reply.Result ? reply.BizData?.QRcodeImgList : [])
    // Only a shop's codes are logged, also when the list came back empty.
    if (reply.Result) tellGoodsLog(shopId, 7, productId)
  }

  // `reactive` unwraps the refs, so users read `shown` without `.value`.
  return reactive({ shown, pictures, showPictures, showServiceCodes })
}

export type KefuCodes = ReturnType<typeof useKefuPopup>
