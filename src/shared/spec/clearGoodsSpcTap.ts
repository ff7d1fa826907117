import type { SpecGroups } from '@/platform/goods.ts'
import type { Session } from '@/shared/session/session.ts'
import { loadSpecGroups } from './loadSpecGroups.ts'

/** A product's specification groups with nothing chosen; undefined leaves the choice on the page as it is. */
export function clearGoodsSpcTap(session: Session, productId: string): Promise<SpecGroups | undefined> {
  return loadSpecGroups(session, productId, '')
}
