import { inject, type InjectionKey } from 'vue'
import { sideOf, type PageAddress } from '@/phone/address.ts'
import type { LaunchReader } from '@/phone/launch.ts'
import type { LaunchName, PageName, Visit } from '@/phone/pages.ts'
import { useView, type Prepare } from '@/phone/view.ts'
import { leaveForLogin, mayAskForSession, ownSession, sessionOwner } from '@/platform/sessionOwner.ts'
import { currentHome, entersSide } from './home.ts'
import { namedSeller } from './seller.ts'
import { formerVisit, ownVisit, resumeVisit, sentVisit, visitInLinks } from './visit.ts'
import { isForVisitors } from './visitorPages.ts'
import { askAfterLogin } from './afterLogin.ts'
import { expectLogin, offerLoginAgain } from './offerLoginAgain.ts'
import { resumePage } from './pageBeforeLogin.ts'
import { rebuildSession, type Session } from './session.ts'
import { forgetOthers, storage } from './storage.ts'
import { watchSession } from './watchSession.ts'
import { linkTo, ownPage, wayBack } from './wayBack.ts'

const sessionKey: InjectionKey<Session> = Symbol('session')

export const prepareSession: Prepare = (app, view) => {
  ownSession(view.inApp)
  forgetOthers(sessionOwner())
  resumePage(view)
  const session = rebuildSession(view.page)
  watchSession(view, session)
  offerLoginAgain(view)
  view.addToLinks(visitInLinks)
  askAfterLogin(view, session)
  app.provide(sessionKey, session)
}

/** What every page needs: its launch parameters, the session, and the view it runs in. */
export function usePage<Page extends PageName = PageName>() {
  const view = useView()
  const session = inject(sessionKey)!
  const side = sideOf(view.page)

  /**
   * Pages that need a session call this first; without one the user is sent to the start page. Visitors are asked for an
   * account of their own where the page isn't for them.
   */
  function checkLogin(): boolean {
    expectLogin(view)
    // `watchSession` tells the user what happened.
    if (!mayAskForSession()) return false
    const sent = side === 'Shop' && isForVisitors(view.page) ? sentVisit(view.launch) : undefined
    if (storage.get('accountInfo')) {
      const former = side === 'Shop' ? formerVisit(view, session) : undefined
      if (former) {
        follow(former)
        return false
      }
      if (session.isGuest) {
        if (isForVisitors(view.page)) return true
        void import('@/kit/login/askVisitor.ts').then(({ askBeforePage }) =>
          askBeforePage(view, wayBack(view)),
        )
        return false
      }
      // Back on a guest's page after the login.
      if (side === 'nologin') view.restart(ownPage(view.page) + view.query)
      else if (!side || !session.accountInfo || entersSide(session.accountInfo, side)) return true
      // A link may lead to a side that this account can't use.
      else if (sent) follow(sent)
      else if (view.inApp && view.openerId) view.close()
      else view.restart(currentHome(view) ?? 'login')
      return false
    }
    leaveForLogin()
    const visit = side === 'Shop' ? ownVisit(view) : undefined
    if (visit && isForVisitors(view.page)) follow(visit)
    else if (side === 'Shop') {
      storage.set('toWherePage', linkTo(wayBack(view)))
      const { mid, cid } = namedSeller(view.launch) ?? visit ?? {}
      view.restart('Shop/login', { mid, cid })
    } else view.restart('login', wayBack(view))
    return false
  }

  /** Enters the mall as a shared link does, and then opens this page. */
  function follow(visit: Visit): void {
    leaveForLogin()
    resumeVisit(view, visit, linkTo(wayBack(view)))
  }

  /**
   * Whether the user has an account of their own, as buying, saving and claiming need. Visitors share one: they are
   * asked to log in, and come back to this page, or to `next`.
   */
  function checkOwnAccount(next: PageAddress = view): boolean {
    if (!session.isGuest) return true
    void import('@/kit/login/askVisitor.ts').then(({ askVisitor }) => askVisitor(view, wayBack(next)))
    return false
  }

  return {
    view,
    session,
    launch: view.launch as LaunchReader<LaunchName<Page>>,
    /** Which side the page runs on, where one file serves several; "" on the start page. */
    side,
    checkLogin,
    checkOwnAccount,
  }
}
