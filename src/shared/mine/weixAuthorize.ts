import { isWxBrower } from '@/phone/device/app.ts'
import { toast } from '@/phone/dialogs.ts'
import type { View } from '@/phone/view.ts'
import { WeixAuthorizeAfterLogin } from '@/platform/QorvWebService.ts'
import type { Session } from '@/shared/session/session.ts'
import { viewStorage } from '@/shared/session/storage.ts'

/**
 * Binds the WeChat user who came back from WeChat's authorisation to the account that is logged in. Only the code
 * comes from the address: whom it is bound to is not for a link to say.
 */
export async function authorizeWeix(view: View, session: Session): Promise<void> {
  const code = view.launch.text('code')
  const kept = viewStorage(view.id)
  // A code works once, and stays in the address when the page loads again.
  if (view.inApp || !isWxBrower() || !code || kept.get('code') === code) return
  kept.set('code', code)
  const { data, failed } = await WeixAuthorizeAfterLogin({
    mid: session.ParentmanufacturersId,
    cid: session.manufacturersId,
    code,
    systemUserId: session.SystemUserId,
    userType: session.LogingType,
    source: 1,
  })
  if (failed) toast('发起微信授权失败')
  else if (!data) toast('发起微信授权失败,请检查微信公众号配置')
  else toast(data === '已绑定' ? '该微信被其他用户绑定' : data)
}
