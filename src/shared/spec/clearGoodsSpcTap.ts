import type { SpecGroups } from '@/platform/goods.ts'
import { GetProductSpecDataAjax } from '@/platform/QorvWebService.ts'
import type { Session } from '@/shared/session/session.ts'

/** A product's specification groups with nothing chosen; undefined leaves the choice on the page as it is. */
export async function clearGoodsSpcTap(session: Session, productId: string): Promise<SpecGroups | undefined> {
  const reply = await GetProductSpecDataAjax({
    mid: session.ParentmanufacturersId ?? '',
    Pid: productId,
    customerId: session.customerId,
    SpecData: '',
    affidataId: session.manufacturersId ?? '',
  })
  return reply.data
}
