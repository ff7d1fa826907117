import { secrets } from '@/phone/device/secrets.ts'
import { toast } from '@/phone/dialogs.ts'
import type { View } from '@/phone/view.ts'
import { settings } from '@/settings.ts'
import { askForAccount } from './askForAccount.ts'
import { askForToken, completeLogin, networkText, type IsWanted } from './completeLogin.ts'
import { guestHome, guestName } from '@/kit/session/home.ts'

/** Lets a visitor look around without an account. False when the visitor stays on the start page. */
export async function noLogin(view: View): Promise<boolean> {
  if (!(await logInAsGuest(settings.appUpdateMid))) return false
  view.restart(guestHome)
  return true
}

/** Logs in to the account that all visitors of a seller share. False when that couldn't be; `tell` is told why. */
export async function logInAsGuest(
  seller: string,
  { tell = toast, isWanted = () => true }: { tell?: (reason: string) => void; isWanted?: IsWanted } = {},
): Promise<boolean> {
  const login = { Account: guestName(seller), Password: settings.guestPwd, IsEncrypt: true }
  const token = askForToken(login)
  const reply = await askForAccount(login.Account, login.Password, networkText, (reason) => {
    if (isWanted()) tell(reason)
  })
  if (!reply || !(await completeLogin(reply, login, 'Client', { answer: token, isWanted, tell })))
    return false
  await secrets.remove('Password', 'accountPassword')
  return true
}
