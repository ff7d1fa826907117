import { toast } from '@/phone/dialogs.ts'
import { secrets } from '@/phone/device/secrets.ts'
import { parseAddress } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'
import { LoginShop, type LoginReply } from '@/platform/QorvWebService.ts'
import { settings } from '@/settings.ts'
import { completeLogin, networkText } from './completeLogin.ts'

const guestName = (id: string) => 'guest-' + id

/** Lets a visitor look around without an account. False when the visitor stays on the start page. */
export async function noLogin(view: View): Promise<boolean> {
  const userName = guestName(settings.appUpdateMid)
  const { data, failed } = await LoginShop({
    userName,
    passWord: settings.guestPwd,
    isLogin: true,
    appCid: '',
  })
  if (data?.scuess === 'true') return no_logo_jump(view, data)
  toast((!failed && data?.Message) || networkText)
  return false
}

export async function no_logo_jump(view: View, result: LoginReply): Promise<boolean> {
  const guest = { Account: guestName(settings.appUpdateMid), Password: settings.guestPwd, IsEncrypt: true }
  const refusal = await completeLogin(result, guest)
  if (refusal !== undefined) {
    toast(refusal)
    return false
  }
  await secrets.remove('accountPassword')
  view.restart('nologin/indexAppmain')
  return true
}

/** The guest login of a shared link. It is held in memory only. */
export interface LinkGuest {
  loginuname: string
  loginpwd: string
}

/** Logs the visitor of a shared link in as the guest of its owner, then leads back to a page of this app. */
export function linkAutoLogin(
  currurl: string,
  linkcid: string,
  login: (guest: LinkGuest, currurl: string) => Promise<void>,
): Promise<void> {
  const own = currurl.startsWith(location.origin + '/') ? currurl.slice(location.origin.length) : currurl
  const back = parseAddress(own) ? currurl : ''
  return login({ loginuname: guestName(linkcid), loginpwd: settings.guestPwd }, back)
}
