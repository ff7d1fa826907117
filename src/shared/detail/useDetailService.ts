import { dial } from '@/phone/device/dial.ts'
import { chooseAction, toast } from '@/phone/dialogs.ts'
import { waiting } from '@/phone/waiting.ts'
import { GetCommPanyInfo } from '@/platform/QorvwebCustomrOrderService.ts'
import { useKefuCount } from '@/shared/service/useKefuCount.ts'
import { useKefuPopup } from '@/shared/service/useKefuPopup.ts'
import { runStorage, storage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'
import type { Detail } from './useDetail.ts'

/** The way to the people behind a product. */
export function useDetailService(detail: Detail) {
  const { view, session } = usePage()
  const popup = useKefuPopup()
  /** Decided once: what shows up later, or goes, must not move what stands beside it. */
  const hasPlace = Boolean(session.customerId) && runStorage.get('hasKefu') !== 'false'
  const unread = useKefuCount()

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
        const reply = await waiting.until(GetCommPanyInfo({ mid: session.manufacturersId }))
        return reply.failed ? toast(reply.Message) : dial(reply.data?.Hotline ?? '')
      }
    }
    await view.open('onlineService')
  }

  return { popup, hasPlace, unread, contact }
}
