import { sideOf } from '@/phone/address.ts'
import { alert, endAlone } from '@/phone/dialogs.ts'
import type { Launch } from '@/phone/launch.ts'
import type { View } from '@/phone/view.ts'
import { isSessionOver, watchOwner } from '@/platform/sessionOwner.ts'
import { presentHome } from '@/kit/login/home.ts'
import { sellerOf } from '@/kit/login/seller.ts'
import { linkOfVisit, resumeVisit } from '@/kit/login/visit.ts'
import { isVisitor, type Session } from './session.ts'
import { emptySessionStorage, storage } from './storage.ts'
import { linkTo, wayBack } from './wayBack.ts'

/** A framed page that logs out takes the whole window with it, and needn't be told about. */
const patience = 300

/** The newest page of the session that may end: a document can begin without one. */
let watched: { view: View; session: Session; link: Launch } | undefined
let isTelling = false

/** Tells the user when another tab has logged out or in, and leads on from there. */
export function watchSession(view: View, session: Session): void {
  const isFirst = !watched
  if (isFirst || !isSessionOver()) watched = { view, session, link: linkOfVisit(sellerOf(session)) }
  if (!isFirst) return
  watchOwner(() => {
    if (isTelling) return
    isTelling = true
    hidePages(true)
    setTimeout(
      () =>
        void tell(watched!).finally(() => {
          isTelling = false
          hidePages(isSessionOver())
        }),
      patience,
    )
  })
}

/** They are the former account's, and whoever holds the phone now may be somebody else. */
const hidePages = (isHidden: boolean) =>
  document.documentElement.toggleAttribute('data-session-over', isHidden)

async function tell({ view, session, link }: NonNullable<typeof watched>): Promise<void> {
  // The former account may be back. Who isn't here is told when they come.
  if (!isSessionOver() || document.hidden) return
  // Where a login was asked for, there is another one by now, or none to repeat.
  endAlone()
  const isInMall = sideOf(view.page) === 'Shop'
  const isVisit = isInMall && session.isGuest
  // A visit elsewhere is nothing to go on with: neither for another seller's visitor, nor for who orders or supplies.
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
  if (!isSessionOver()) return
  emptySessionStorage()
  // Somebody may have logged in while the question stood.
  const home = present() && presentHome(view)
  if (home) view.restart(home)
  else if (isVisit) resumeVisit(view, link, linkTo(wayBack(view)))
  else if (isInMall) view.restart('Shop/login', { ...sellerOf(session) })
  else view.restart('login')
}
