import { shallowRef } from 'vue'
import * as service from '@/platform/QorvWebService.ts'
import { useShownAgain } from '@/shared/page/useShownAgain.ts'
import { GetAPPInfo } from '@/shared/session/storeReview.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** How many messages of the online service the customer hasn't read; undefined while there is no such service. */
export function useKefuCount() {
  const { session } = usePage()
  const unread = shallowRef<number>()

  async function GetKefuNotReadMsgCount(): Promise<void> {
    // The stores' reviewers don't see the service.
    if (!session.customerId || (await GetAPPInfo(session.ParentmanufacturersId)) !== false) return
    const { Result, ReturnObj, ReturnObj2 } = await service.GetKefuNotReadMsgCount({
      dbkey: session.dbkey,
      affidataId: session.manufacturersId,
      systemUserId: session.SystemUserId,
      isSupply: false,
    })
    if (Result) unread.value = ReturnObj2 ? (ReturnObj ?? 0) : undefined
  }
  void GetKefuNotReadMsgCount()
  useShownAgain(GetKefuNotReadMsgCount)

  return unread
}
