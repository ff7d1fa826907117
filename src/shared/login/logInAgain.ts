import { sideOf } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'
import { leavePage } from '@/shared/session/leftPage.ts'
import { isVisitor } from '@/shared/session/session.ts'
import { storage } from '@/shared/session/storage.ts'
import { linkTo, wayBack } from '@/shared/session/wayBack.ts'
import { emptyAccount } from './leftovers.ts'
import { mallLogin } from './openTourLogin.ts'
import { linkOfVisit, resumeVisit } from './visit.ts'

/**
 * For a session that the platform doesn't know any more. The login names its user, and leads back to this page with what
 * was typed there; a visitor of the mall needs none.
 */
export async function logInAgain(view: View, account = storage.get('accountInfo')): Promise<void> {
  leavePage(view, account)
  const place = linkTo(wayBack(view))
  const seller = account &&
    sideOf(view.page) === 'Shop' && { mid: account.ManufacturersId, cid: account.ParentId }
  if (seller && isVisitor()) return void resumeVisit(view, linkOfVisit(seller), place)
  const userName = storage.get('userName') ?? ''
  await emptyAccount(account)
  storage.set('userName', userName)
  if (seller) view.restart(mallLogin(place, seller))
  else if (view.inApp) view.restart('login', { ...wayBack(view) })
  else view.reload()
}
