import { isWeixinBrowser } from '@/phone/device/app.ts'
import { confirm, toast } from '@/phone/dialogs.ts'
import type { View } from '@/phone/view.ts'
import { JudgWeixinBind, WeixAuthorizeAfterLogin } from '@/platform/accounts.ts'
import type { AccountTypeCode } from '@/platform/records.ts'
import { askWeixByBrowser, takeWeixCode, withoutAnswer } from '@/kit/login/weixLogin.ts'
import type { Seller } from '@/kit/session/seller.ts'
import type { Session } from '@/kit/session/session.ts'
import { storage } from '@/kit/session/storage.ts'

/** An account by its ids, as it is bound to a WeChat user. */
export interface WxBindInfo {
  /** The top manufacturer. */
  pid: string
  /** The owner. */
  mid: string
  userId: string
  dbkey: string
  loginType: AccountTypeCode | undefined
  /** The account's name, as its owner typed it. */
  name?: string
}

/** The account that is logged in. */
export function ownBindInfo(session: Session): WxBindInfo {
  return {
    pid: session.ParentmanufacturersId ?? '',
    mid: session.manufacturersId ?? '',
    userId: session.SystemUserId ?? '',
    dbkey: session.dbkey,
    loginType: session.LogingType,
  }
}

/** How the platform is asked about an account's binding, from the app (0) or a browser (1). */
export const askedBinding = ({ dbkey, mid, userId, loginType }: WxBindInfo, source: 0 | 1) => ({
  dbkey,
  affiDataId: mid,
  systemUserId: userId,
  userType: loginType,
  source,
})

/** Binds the WeChat user whom a code stands for, and says what became of it. False when nothing changed. */
export async function bindWeixUser(account: WxBindInfo, code: string, source: 0 | 1): Promise<boolean> {
  const { pid, mid, userId, loginType } = account
  const { data, failed } = await WeixAuthorizeAfterLogin({
    mid: pid,
    cid: mid,
    code,
    systemUserId: userId,
    userType: loginType,
    source,
  })
  if (failed) {
    // Without an answer: nobody was bound before, so whoever is now was bound by this request.
    const { data: bound } = await JudgWeixinBind(askedBinding(account, source))
    toast(bound ? '绑定成功' : '发起微信授权失败')
    return !!bound
  }
  if (!data) toast('发起微信授权失败,请检查微信公众号配置')
  else toast(data === '已绑定' ? '该微信被其他用户绑定' : data)
  return !!data && data !== '已绑定'
}

/** Asks WeChat who uses its browser. They come back to this page to be bound. */
export const askToBind = ({ page }: View, { pid, mid }: WxBindInfo) =>
  askWeixByBrowser({ mid: pid, cid: mid }, `${page}.html?proof=`)

/**
 * Binds a newly registered account of the mall to the WeChat user whom the sign-in didn't know. False where nobody is
 * to be bound.
 */
export async function bindNewcomer({ launch }: View, { mid, cid }: Seller): Promise<boolean> {
  if (!launch.flag('bindsWeix') || !isWeixinBrowser()) return false
  storage.set('ShareLoginType', 'true')
  const page = `Shop/weix_register_three.html?${new URLSearchParams({ mid, cid })}&bindsWeix=true&proof=`
  return askWeixByBrowser({ mid, cid }, page, { inPlace: true })
}

/**
 * Binds the WeChat user who came back from WeChat's authorisation, if nobody is bound yet. The official account's menu
 * brings codes that nobody asked for here, and so could anybody's link: such a code may stand for somebody else, who
 * could log in from then on. Then the customer says whether to bind, and WeChat is asked who they are.
 */
export async function authorizeWeix(view: View, account: WxBindInfo): Promise<void> {
  if (view.inApp || !isWeixinBrowser() || !view.launch.has('code') || !account.userId) return
  const { data: bound, failed } = await JudgWeixinBind(askedBinding(account, 1))
  if (bound || failed) return
  // A code works once: a reload asks for nothing.
  history.replaceState(history.state, '', `/${view.page}.html${withoutAnswer(view.query)}`)
  const code = takeWeixCode(view)
  if (code) await bindWeixUser(account, code, 1)
  else if (await confirm('要用当前微信绑定这个账号吗？', { confirm: '绑定' })) await askToBind(view, account)
}
