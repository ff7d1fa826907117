import { confirm } from '@/phone/dialogs.ts'
import { sideOf } from '@/phone/address.ts'
import type { LoginPlace } from '@/phone/pages.ts'
import type { View } from '@/phone/view.ts'
import { waiting } from '@/phone/waiting.ts'
import { endPermit } from '@/kit/session/permit.ts'
import type { Session } from '@/kit/session/session.ts'
import { resumeState, storage } from '@/kit/session/storage.ts'
import { emptyAccount } from './leftovers.ts'
import { askToLogIn } from './openTourLogin.ts'

/**
 * Asks a guest to log in for what needs an account. `back` leads the start page back to where the guest was. False when
 * the guest would rather look around.
 */
export async function offerLogin(view: View, back?: LoginPlace): Promise<boolean> {
  if (!(await askToLogIn())) return false
  await emptyAccount()
  view.restart('login', back)
  return true
}

/** Ends the session. In a browser the start page stays that of the mall which the user came by. */
export async function logOut(view: View, session: Session): Promise<void> {
  await emptyAccount()
  resumeState.take('choice')
  endPermit()
  const { manufacturersId: owner, ParentmanufacturersId: top, IsCustomMall } = session
  if (sideOf(view.page) === 'Shop') return lookAroundAgain(view, { mid: top, cid: owner })
  if (view.inApp) view.restart('login')
  else view.restart('login', { manuid: owner, ...(IsCustomMall ? { mid: top, cid: owner } : {}) })
}

/** After a logout in the open mall: the user stays as a visitor of the same seller, where it lets visitors in. */
async function lookAroundAgain(view: View, { mid, cid = '' }: { mid?: string; cid?: string }): Promise<void> {
  const login = import('./guestLogin.ts').then(({ logInAsGuest }) =>
    logInAsGuest(cid, { tell: () => undefined }),
  )
  if (await waiting.until(login.catch(() => false))) {
    storage.set('ShareLoginType', 'false')
    view.restart('Shop/index')
  } else view.restart('Shop/login', { mid, cid })
}

/** Asks before it logs out, since what is open on other pages is lost with the session. */
export async function askToLogOut(view: View, session: Session): Promise<void> {
  if (await confirm('确定退出登录吗？', { confirm: '退出' })) await logOut(view, session)
}
