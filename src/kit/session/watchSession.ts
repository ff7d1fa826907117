import { sideOf } from '@/phone/address.ts'
import { alert, closeExclusive } from '@/phone/dialogs.ts'
import type { Visit } from '@/phone/pages.ts'
import type { View } from '@/phone/view.ts'
import { hasSessionChanged, watchOwner } from '@/platform/sessionOwner.ts'
import { currentHome } from './home.ts'
import { sellerOf } from './seller.ts'
import { linkOfVisit, resumeVisit } from './visit.ts'
import { isVisitor, type Session } from './session.ts'
import { emptySessionStorage, storage } from './storage.ts'
import { linkTo, wayBack } from './wayBack.ts'

/** In ms. A framed page that logs out has replaced the whole window by then, and needs no message. */
const messageDelay = 300

/** The newest page that belongs to the watched session. */
let watched: { view: View; session: Session; link: Visit } | undefined
let isTelling = false

/** Tells the user when another tab has logged out or in, and leads on from there. */
export function watchSession(view: View, session: Session): void {
  const isFirst = !watched
  if (isFirst || !hasSessionChanged()) watched = { view, session, link: linkOfVisit(sellerOf(session)) }
  if (!isFirst) return
  watchOwner(() => {
    if (isTelling) return
    isTelling = true
    hidePages(true)
    setTimeout(
      () =>
        void tell(watched!).finally(() => {
          isTelling = false
          hidePages(hasSessionChanged())
        }),
      messageDelay,
    )
  })
}

/**
 * Hides all pages while the user is told: they show the former account's data, and somebody else may hold the phone
 * now.
 */
const hidePages = (isHidden: boolean) =>
  document.documentElement.toggleAttribute('data-session-over', isHidden)

async function tell({ view, session, link }: NonNullable<typeof watched>): Promise<void> {
  // Not if the former account is back. A hidden page waits until it is visible.
  if (!hasSessionChanged() || document.hidden) return
  // An open question to log in again is out of date.
  closeExclusive()
  const isInMall = sideOf(view.page) === 'Shop'
  const isVisit = isInMall && session.isGuest
  // Another tab's visit can't replace a visit to another seller, or a login outside the mall.
  const present = () => (isVisitor() && isInMall === session.isGuest ? undefined : storage.get('accountInfo'))
  const other = present()
  if (other) {
    const name = other.Name || other.Account
    await alert(`已在其他页面登录账号“${name}”，这里不再为原账号操作。`, {
      title: '账号已切换',
      confirm: '进入',
    })
  } else if (isVisit) {
    await alert('您已在其他页面离开这家商城。', { title: '提示', confirm: '重新进入' })
  } else {
    await alert('登录已失效，请重新登录。', { title: '提示', confirm: '重新登录' })
  }
  if (!hasSessionChanged()) return
  emptySessionStorage()
  // Somebody may have logged in while the question stood.
  const home = present() && currentHome(view)
  if (home) view.restart(home)
  else if (isVisit) resumeVisit(view, link, linkTo(wayBack(view)))
  else if (isInMall) view.restart('Shop/login', { ...sellerOf(session) })
  else view.restart('login')
}
