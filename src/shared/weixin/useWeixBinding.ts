import { shallowRef } from 'vue'
import { isWeixinBrowser } from '@/phone/device/app.ts'
import { askWeixinUser, canAskWeixin } from '@/phone/device/weixinUser.ts'
import { alert, toast } from '@/phone/dialogs.ts'
import { JudgWeixinBind, UnWeixinBind } from '@/platform/accounts.ts'
import { verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { askedBinding, askToBind, authorizeWeix, bindWeixUser, type WxBindInfo } from './bindWeixUser.ts'

/** Which WeChat user gets an account's notices. */
export function useWeixBinding(account: WxBindInfo) {
  const { view } = usePage()
  const source = view.inApp ? 0 : 1
  const asked = askedBinding(account, source)
  /** The name of the WeChat user who is bound: "" for nobody, undefined while that isn't known. */
  const wxName = shallowRef<string>()

  async function check(): Promise<void> {
    const { data, failed } = await JudgWeixinBind(asked)
    if (!failed) wxName.value = data ?? ''
  }

  async function start(): Promise<void> {
    await authorizeWeix(view, account)
    await check()
  }
  void start()

  async function unbind(): Promise<void> {
    const { Result, Message, failed } = await verifyIfLost(UnWeixinBind(asked), async () => {
      const bound = await JudgWeixinBind(asked)
      return bound.failed ? undefined : !bound.data
    })
    if (Result) wxName.value = ''
    toast(Result ? '解绑成功' : failed ? Message : '解绑失败')
  }

  async function bind(): Promise<void> {
    if (isWeixinBrowser()) return void (await askToBind(view, account))
    if (!canAskWeixin()) return alert('请在微信中打开本页面，再绑定微信账号')
    const code = await askWeixinUser()
    if (code && (await bindWeixUser(account, code, source))) await check()
  }

  return { wxName, check, bind, unbind, canBind: isWeixinBrowser() || canAskWeixin() }
}
