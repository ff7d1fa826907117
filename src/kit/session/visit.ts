import type { LaunchReader } from '@/phone/launch.ts'
import type { Visit } from '@/phone/pages.ts'
import type { View } from '@/phone/view.ts'
import { isVisitor, type Session } from './session.ts'
import { storage } from './storage.ts'
import { linkSeller, sellerOf, type Seller } from './seller.ts'
import { isForVisitors } from './visitorPages.ts'

/** The fields of a link to the open mall by which a visit of this seller is taken up again, still credited to who sent it. */
export function linkOfVisit({ mid, cid }: Seller): Visit {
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

/**
 * The seller and who is credited, as a parameter for the addresses of the mall's pages. People share these by their
 * browser's menu, and who gets one comes to the same goods.
 */
export function visitInLinks(page: string): string {
  const account = storage.get('accountInfo')
  if (!account || !page.startsWith('Shop/') || !isForVisitors(page)) return ''
  const link = linkOfVisit({ mid: account.ManufacturersId, cid: account.ParentId })
  const sender = isVisitor() ? link.systemUserId : account.Id
  // This page lists the goods that the link named.
  const goods = page === 'Shop/ProductList_mobile_shop' ? [link.pid, link.categoryId] : []
  return `?visit=${[link.mid, link.cid, link.staffId, sender, ...goods].join('_')}`
}

/** The visit that a shared address names (`visit`); undefined for other addresses. */
export function sentVisit(launch: LaunchReader): Visit | undefined {
  const [mid, cid, staffId, systemUserId, pid, categoryId] = launch.text('visit').split('_')
  return mid && cid ? { mid, cid, staffId, systemUserId, pid, categoryId } : undefined
}

/** In a browser: the visit that is stored in the page's history entry. */
const keptVisit = ({ inApp }: View): Visit | undefined =>
  inApp ? undefined : (history.state as { visit?: Visit } | null)?.visit

/** The visit that a page of the mall belongs to. */
export const ownVisit = (view: View): Visit | undefined => keptVisit(view) ?? sentVisit(view.launch)

/** Whether a link names a page that only leads into the mall. */
export const isEntry = (link: string): boolean => /^Shop\/(share|openShop|autoLogin)\b/.test(link)

/** Takes up a visit where it was: at `topage`, a page of the mall as a link. */
export const resumeVisit = (view: View, link: Visit, topage: string) =>
  view.restart('Shop/share', { ...link, topage })

/** Who is credited with what a visit brings; "," for nobody. */
const creditOf = ({ staffId, systemUserId }: Visit) => [staffId, systemUserId].join()

/**
 * In a browser: the visit that this page belongs to; undefined if that is the current one. The way back, or an address
 * that was sent on, may lead to a page of another seller's mall, which would show this session's data. An address that
 * somebody else has sent counts as their link, also for the same seller.
 */
export function formerVisit(view: View, session: Session): Visit | undefined {
  if (view.inApp) return
  const visit = linkOfVisit(sellerOf(session))
  const former = ownVisit(view)
  if (former && (former.mid !== visit.mid || former.cid !== visit.cid)) return former
  const isLink =
    former && !keptVisit(view) && creditOf(former) !== ',' && former.systemUserId !== session.SystemUserId
  if (isLink && creditOf(former) !== creditOf(visit)) return former
  history.replaceState({ ...history.state, visit }, '')
  return
}
