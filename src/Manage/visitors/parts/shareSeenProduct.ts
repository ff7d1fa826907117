import { AddVisitReturnRecord } from '@/platform/sharing.ts'
import type { VisitedProduct } from '@/platform/visitors.ts'
import type { Session } from '@/kit/session/session.ts'
import { sendCard } from '@/shared/share/shareService.ts'

/** Shares a product with the visitor who looked at it. True when it was sent. */
export async function shareSeenProduct(
  session: Session,
  customerId: string,
  { ProductIdStr: pid, ProductName: title, ImgWebUrl }: VisitedProduct,
): Promise<boolean> {
  const { ParentmanufacturersId: mid, manufacturersId } = session
  const sent = await sendCard(session, {
    title,
    content: title,
    thumb: ImgWebUrl || '/images/no60.png',
    path: `/pages/share/share?mid=${manufacturersId}&page=goods&pid=${pid}`,
  })
  if (sent) void AddVisitReturnRecord({ mid, affidataId: manufacturersId, customerId, pids: pid })
  return sent
}

/** Marks a product in a record of visits as shared. */
export const withReturned = (
  products: readonly VisitedProduct[] = [],
  id: string,
): { ProductRecordList: VisitedProduct[] } => ({
  ProductRecordList: products.map((one) => (one.ProductIdStr === id ? { ...one, IsReturn: true } : one)),
})
