/*
 * Tells whether a shop's service is offered, and opens it. The question is asked once, when the
 * composable is set up, and `contact` doesn't wait for its answer.
 */
import { proxyRefs, shallowRef } from 'vue'
import { GetKefuNotReadMsgCount } from '@/platform/OnlineService.ts'
import { isStoreReviewing } from '@/kit/login/storeReview.ts'
import { useKefuPopup } from '@/shared/service/useKefuPopup.ts'
import { useOnlineService } from '@/shared/service/useOnlineService.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** The way to a shop's service. It is offered until the platform says otherwise. */
export function useShopService() {
  const { view, session } = usePage()
  const popup = useKefuPopup()
  const openService = useOnlineService()
  const isOffered = shallowRef(true)

  async function askWhetherOffered(): Promise<void> {
    // Not offered while an app store reviews the app.
    if (await isStoreReviewing(session.ParentmanufacturersId)) return void (isOffered.value = false)
    const { Result, ReturnObj2 } = await GetKefuNotReadMsgCount({
      dbkey: session.dbkey,
      affidataId: session.manufacturersId,
      systemUserId: session.SystemUserId,
      isSupply: false,
    })
    // A failed answer leaves the service offered; a successful one hides it unless `ReturnObj2` is
    // exactly true.
    if (Result) isOffered.value = ReturnObj2 === true
  }
  // Outside the app nothing is asked, so the service stays offered there.
  if (view.inApp) void askWhetherOffered()

  async function contact(shopId: string, name: string): Promise<void> {
    // The popup finds the service by the shop's id, the other way uses just the name.
    await (session.TarnelDeliver ? popup.showServiceCodes('store', shopId) : openService(name))
  }

  return proxyRefs({ popup, isOffered, contact })
}
