import { useKefuCount } from '@/shared/service/useKefuCount.ts'
import { useKefuPopup } from '@/shared/service/useKefuPopup.ts'
import { useOnlineService } from '@/shared/service/useOnlineService.ts'
import { runStorage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'
import type { Detail } from './useDetail.ts'

/** The way to the people behind a product. */
export function useDetailService(detail: Detail) {
  const { session } = usePage()
  const popup = useKefuPopup()
  const goKf = useOnlineService()
  /** Decided once: what shows up later, or goes, must not move what stands beside it. */
  const hasPlace = Boolean(session.customerId) && runStorage.get('hasKefu') !== 'false'
  const unread = useKefuCount()

  async function contact(): Promise<void> {
    const { product } = detail.goods
    if (session.TarnelDeliver) return popup.GetCompanyQRCode('store', product?.ShopAffidataId, detail.pid)
    await goKf(product?.ShopRealName)
  }

  return { popup, hasPlace, unread, contact }
}
