import { sideOf } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'
import { leavePage } from '@/shared/session/leftPage.ts'
import { isVisitor } from '@/shared/session/session.ts'
import { storage } from '@/shared/session/storage.ts'
import { linkTo, wayBack } from '@/shared/session/wayBack.ts'
import { emptyAccount } from './leftovers.ts'
import { linkOfVisit, resumeVisit } from './visit.ts'

/**
 * For a session that the platform doesn't know any more. The login names its user, and leads back to this page with what
 * was typed there; a visitor of the mall needs none.
 */
export function logInAgain(view: View): void {
  leavePage(view)
  const account = storage.get('accountInfo')
  if (account && sideOf(view.page) === 'Shop' && isVisitor()) {
    const seller = { mid: account.ManufacturersId, cid: account.ParentId }
    return void resumeVisit(view, linkOfVisit(seller), linkTo(wayBack(view)))
  }
  const userName = storage.get('userName') ?? ''
  emptyAccount()
  storage.set('userName', userName)
  if (view.inApp) view.restart('login', { ...wayBack(view) })
  else view.reload()
}
