import { isWxBrower } from '@/phone/device/app.ts'
import { confirm, toast } from '@/phone/dialogs.ts'
import type { View } from '@/phone/view.ts'
import { JudgWeixinBind, WeixAuthorizeAfterLogin } from '@/platform/accounts.ts'
import { takeWeixCode } from '@/shared/login/weixLogin.ts'
import type { Session } from '@/shared/session/session.ts'
import { viewStorage, type WxBindInfo } from '@/shared/session/storage.ts'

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
    // Nobody was bound before: who is now was bound by this.
    const { data: bound } = await JudgWeixinBind(askedBinding(account, source))
    toast(bound ? '绑定成功' : '发起微信授权失败')
    return !!bound
  }
  if (!data) toast('发起微信授权失败,请检查微信公众号配置')
  else toast(data === '已绑定' ? '该微信被其他用户绑定' : data)
  return !!data && data !== '已绑定'
}

/**
 * Binds the WeChat user who came back from WeChat's authorisation, if nobody is bound yet. Only the code comes from
 * the address: whom it is bound to is not for a link to say. The official account's menu brings codes that nobody asked
 * for here, and so could anybody's link: then the customer says whether to bind.
 */
export async function authorizeWeix(view: View, account: WxBindInfo): Promise<boolean> {
  const code = view.launch.text('code')
  const kept = viewStorage(view.id)
  // A code works once, and stays in the address when the page loads again.
  if (view.inApp || !isWxBrower() || !code || !account.userId || kept.get('code') === code) return false
  const { data: bound, failed } = await JudgWeixinBind(askedBinding(account, 1))
  if (bound || failed) return false
  kept.set('code', code)
  if (!takeWeixCode(view) && !(await confirm('要用当前微信绑定这个账号吗？', { confirm: '绑定' })))
    return false
  return bindWeixUser(account, code, 1)
}

/** Another answer of WeChat is on its way, whose code may be the former one. */
export const expectCode = (view: View): void => viewStorage(view.id).remove('code')
