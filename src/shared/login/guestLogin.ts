import { secrets } from '@/phone/device/secrets.ts'
import { whereTo } from '@/phone/device/destination.ts'
import type { View } from '@/phone/view.ts'
import type { LoginReply } from '@/platform/accounts.ts'
import { settings } from '@/settings.ts'
import { askForAccount } from './askForAccount.ts'
import { completeLogin, networkText } from './completeLogin.ts'
import { guestHome, guestName } from './home.ts'

/** Lets a visitor look around without an account. False when the visitor stays on the start page. */
export async function noLogin(view: View): Promise<boolean> {
  const reply = await askForAccount(guestName(settings.appUpdateMid), settings.guestPwd, networkText)
  return !!reply && enterAsGuest(view, reply)
}

async function enterAsGuest(view: View, result: LoginReply): Promise<boolean> {
  const guest = { Account: guestName(settings.appUpdateMid), Password: settings.guestPwd, IsEncrypt: true }
  if (!(await completeLogin(result, guest))) return false
  await secrets.remove('accountPassword')
  view.restart(guestHome)
  return true
}

/** The guest login of a shared link. It is held in memory only. */
interface LinkGuest {
  loginuname: string
  loginpwd: string
}

/** Logs the visitor of a shared link in as the guest of its owner, then leads back to a page of this app. */
export function linkAutoLogin(
  currurl: string,
  linkcid: string,
  login: (guest: LinkGuest, currurl: string) => Promise<void>,
): Promise<void> {
  const back = whereTo(currurl, location.origin, []).kind === 'page' ? currurl : ''
  return login({ loginuname: guestName(linkcid), loginpwd: settings.guestPwd }, back)
}
