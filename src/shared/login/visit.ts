import type { Launch } from '@/phone/launch.ts'
import type { View } from '@/phone/view.ts'
import type { Session } from '@/shared/session/session.ts'
import { storage } from '@/shared/session/storage.ts'
import { linkSeller, sellerOf, type Seller } from './seller.ts'

/** The fields of a link to the open mall by which a visit of this seller is taken up again, still credited to who sent it. */
export function linkOfVisit({ mid, cid }: Seller): Launch {
  const seller = { mid, cid }
  if (storage.get('TRshopParam') !== linkSeller(mid, cid)) return seller
  return {
    ...seller,
    contactor: storage.get('TRlinkman'),
    systemUserId: storage.get('accountId'),
    phone: storage.get('TRphone'),
    staffId: storage.get('TRstaffid'),
    pid: storage.get('TRpids'),
    salesType: storage.get('TRsalesType'),
    categoryId: storage.get('TRcategoryId'),
    activityId: storage.get('ActivityId'),
  }
}

/** A page that only leads into the mall. */
export const isEntry = (link: string): boolean => /^Shop\/(share|openShop|autoLogin)\b/.test(link)

/** Takes up a visit where it was: at `topage`, a page of the mall as a link. */
export const resumeVisit = (view: View, link: Launch, topage: string) =>
  view.restart('Shop/share', { ...link, topage })

/**
 * In a browser: the way back may lead to a page of another seller's mall, which says nothing true about this one's
 * goods. Answers how the visit began that it belongs to; undefined for a page of the present one.
 */
export function formerVisit({ inApp }: View, session: Session): Launch | undefined {
  if (inApp) return
  const visit = linkOfVisit(sellerOf(session))
  const former = (history.state as { visit?: Launch } | null)?.visit
  if (former && (former.mid !== visit.mid || former.cid !== visit.cid)) return former
  history.replaceState({ ...history.state, visit }, '')
  return
}
