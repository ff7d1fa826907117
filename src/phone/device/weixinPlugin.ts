import { settings } from '../../settings.ts'
import { isWrapped } from './app.ts'

/** WeChat itself can be reached only from the wrapped app, once it is registered there. */
export const hasWeixinPlugin = (): boolean => isWrapped() && settings.wechatOpenAppId !== ''

let started: Promise<unknown> | undefined

export async function weixinPlugin() {
  const { CapacitorWechat } = await import('@capgo/capacitor-wechat')
  started ??= CapacitorWechat.initialize({
    appId: settings.wechatOpenAppId,
    universalLink: settings.wechatUniversalLink || undefined,
  })
  await started
  return { CapacitorWechat }
}

/** The parameters of WeChat's order. Servers write their names in small letters, the plugin doesn't. */
export function paymentOptions(para: Record<string, unknown>) {
  const known = new Map(Object.entries(para).map(([name, value]) => [name.toLowerCase(), String(value)]))
  const read = (name: string) => known.get(name) ?? ''
  return {
    partnerId: read('partnerid'),
    prepayId: read('prepayid'),
    nonceStr: read('noncestr'),
    timeStamp: read('timestamp'),
    package: read('package'),
    sign: read('sign'),
  }
}

/** True when WeChat took the money. */
export async function payByWeixin(para: Record<string, unknown>): Promise<boolean> {
  try {
    const { CapacitorWechat } = await weixinPlugin()
    await CapacitorWechat.sendPaymentRequest(paymentOptions(para))
    return true
  } catch (error) {
    console.warn('WeChat took no money', error)
    return false
  }
}
