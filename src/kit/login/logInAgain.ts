import { watch } from 'vue'
import { sideOf } from '@/phone/address.ts'
import { secrets } from '@/phone/device/secrets.ts'
import type { View } from '@/phone/view.ts'
import { waiting } from '@/phone/waiting.ts'
import { sessionChangesHere } from '@/platform/sessionOwner.ts'
import { rememberPage } from '@/kit/session/pageBeforeLogin.ts'
import { isVisitor } from '@/kit/session/session.ts'
import { storage } from '@/kit/session/storage.ts'
import { linkTo, placeOf, wayBack } from '@/kit/session/wayBack.ts'
import { logInAsGuest } from './guestLogin.ts'
import { guestSeller } from '@/kit/session/home.ts'
import { mallLogin } from './openTourLogin.ts'
import { linkOfVisit, resumeVisit } from '@/kit/session/visit.ts'

/**
 * Logs in again after the session has expired. Nothing of it is given up: the same user finds everything as it was, and
 * only the login of another one empties the phone. Settles when the page is visible again, with or without a login.
 */
export async function logInAgain(view: View): Promise<void> {
  rememberPage(view)
  if (isVisitor()) return enterAgain(view)
  // The login mustn't fill the password in: somebody else may hold the phone now.
  await secrets.remove('Password', 'accountPassword')
  const place = placeOf(view)
  const [login, launch] = sideOf(view.page) === 'Shop' ? [mallLogin(linkTo(place))] : ['login', place]
  if (!view.inApp) return void view.restart(login, launch)
  const token = storage.get('token')
  const isBack = new Promise<void>((resolve) => {
    const stop = watch(view.visible, (isShown) => {
      if (!isShown) return
      stop()
      resolve()
    })
  })
  await view.open(login, { ...launch, again: storage.get('accountInfo')?.Id })
  await isBack
  // After a login the page loads again, since much of it was refused.
  if (storage.get('token') !== token) view.reload()
}

async function enterAgain(view: View): Promise<void> {
  const { Account = '', ManufacturersId: mid = '', ParentId: cid = '' } = storage.get('accountInfo') ?? {}
  const isIn = await waiting.until(logInAsGuest(guestSeller(Account), { tell: () => undefined }))
  sessionChangesHere(false)
  if (isIn) view.reload()
  // The mall's entry page says why visitors can't get in, and what else they can do.
  else if (sideOf(view.page) === 'Shop') resumeVisit(view, linkOfVisit({ mid, cid }), linkTo(placeOf(view)))
  else view.restart('login', wayBack(view))
}
