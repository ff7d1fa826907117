/*
 * Counts unread service messages at setup and again through `useShownAgain`. Whether the service
 * exists is kept apart from the count, so the last known answer decides until a new one comes.
 */
import { computed, shallowRef } from 'vue'
import * as service from '@/platform/OnlineService.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { isStoreReviewing } from '@/kit/login/storeReview.ts'
import { useLastKnown } from '@/kit/session/useLastKnown.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** How many messages of the online service the customer hasn't read; undefined while there is no such service. */
export function useKefuCount() {
  const { session } = usePage()
  const hasKefu = useLastKnown('hasKefu', false)
  const unread = shallowRef(0)

  // Undefined means no service, while 0 means a service with nothing unread.
  function found(count: number | undefined): void {
    unread.value = count ?? 0
    hasKefu.value = count !== undefined
  }

  async function countUnread(): Promise<void> {
    if (!session.customerId) return
    const isReviewed = await isStoreReviewing(session.ParentmanufacturersId)
    // Without a clear answer, the former state stays.
    if (isReviewed === undefined) return
    // The stores' reviewers don't see the service.
    if (isReviewed) return found(undefined)
    const { Result, ReturnObj, ReturnObj2 } = await service.GetKefuNotReadMsgCount({
      dbkey: session.dbkey,
      affidataId: session.manufacturersId,
      systemUserId: session.SystemUserId,
      isSupply: false,
    })
    // A refused reply changes nothing. `ReturnObj2` tells whether there is a service; a missing
    // `ReturnObj` then counts as 0.
    if (Result) found(ReturnObj2 ? (ReturnObj ?? 0) : undefined)
  }
  void countUnread()
  useShownAgain(countUnread)

  return computed(() => (hasKefu.value ? unread.value : undefined))
}
