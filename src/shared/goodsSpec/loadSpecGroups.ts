import { GetProductSpecDataAjax, type SpecGroups } from '@/platform/goods.ts'
import type { Session } from '@/kit/session/session.ts'

/** What can still be chosen beside a choice; undefined leaves the groups on the page as they are. */
export async function loadSpecGroups(
  session: Session,
  productId: string,
  SpecData: string,
): Promise<SpecGroups | undefined> {
  const reply = await GetProductSpecDataAjax({
    mid: session.ParentmanufacturersId ?? '',
    Pid: productId,
    customerId: session.customerId,
    SpecData,
    affidataId: session.manufacturersId ?? '',
  })
  return reply.data
}
