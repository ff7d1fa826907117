import { shallowRef } from 'vue'
import { dial } from '@/phone/device/dial.ts'
import { chooseAction } from '@/phone/dialogs.ts'
import { GetCommPanyInfo } from '@/platform/QorvwebCustomrOrderService.ts'
import { GetKefuNotReadMsgCount } from '@/platform/QorvWebService.ts'
import { useKefuPopup } from '@/shared/service/useKefuPopup.ts'
import { storage } from '@/shared/session/storage.ts'
import { GetAPPInfo } from '@/shared/session/storeReview.ts'
import { usePage } from '@/shared/session/usePage.ts'
import type { Detail } from './useDetail.ts'

/** The way to the people behind a product. */
export function useDetailService(detail: Detail) {
  const { view, session } = usePage()
  const popup = useKefuPopup()
  /** Unread messages; undefined while there is no service to be reached. */
  const unread = shallowRef<number>()

  async function offer(): Promise<void> {
    if (!session.customerId) return
    if ((await GetAPPInfo(session.ParentmanufacturersId)) !== false) return
    const { dbkey, manufacturersId: affidataId, SystemUserId: systemUserId } = session
    const reply = await GetKefuNotReadMsgCount({ dbkey, affidataId, systemUserId, isSupply: false })
    unread.value = reply.Result && reply.ReturnObj2 ? (reply.ReturnObj ?? 0) : undefined
  }
  void offer()

  async function contact(): Promise<void> {
    const { product } = detail.goods
    if (session.TarnelDeliver) {
      return popup.GetCompanyQRCode('store', product?.ShopAffidataId, detail.pid)
    }
    if (storage.get('IsQuenbyKefu')) {
      storage.set('serviceKf', product?.ShopRealName ?? '')
      const way = await chooseAction(['在线客服', '电话客服'])
      if (way === undefined) return
      if (way === 1) {
        const { data } = await GetCommPanyInfo({ mid: session.manufacturersId })
        return dial(data?.Hotline ?? '')
      }
    }
    await view.open('onlineService')
  }

  return { popup, unread, contact }
}
