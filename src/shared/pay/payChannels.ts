import { leaveTo } from '@/phone/device/leaveTo.ts'
import { backInSight, playsOtherApps } from '@/phone/device/otherApps.ts'
import { hasWeixinPlugin, payByWeixin } from '@/phone/device/weixinPlugin.ts'
import type { OnlinePayData } from '@/platform/onlinePay.ts'
import type { PayWay, Surroundings } from './payWays.ts'

/** The ways of paying by another app on the phone. */
export type OnlineWay = Extract<PayWay, 'alipay' | 'wechat'>
/** That app, as its users call it. */
export const otherApps: Record<OnlineWay, string> = { wechat: '微信', alipay: '支付宝' }
export const isOnline = (way: PayWay): way is OnlineWay => Object.hasOwn(otherApps, way)

/**
 * "open": the client is in sight again, and only the platform may know what became of the payment. "left": a page of the
 * other app is about to take this one's place. Should it never come, the payment can be made in another way.
 */
export type Channel = (para: OnlinePayData['para']) => Promise<boolean | 'open' | 'left'>

const payPage: Channel = async (para) => typeof para === 'string' && leaveTo(para) && 'left'

const weixin: Channel = async (para) =>
  typeof para === 'object' && Promise.race([payByWeixin(para), backInSight().then(() => 'open' as const)])

/** What can really pay, and where. An app can't ask Alipay: no plugin for that is kept up. */
export const payChannels: Record<OnlineWay, Partial<Record<Surroundings, Channel>>> = {
  wechat: {
    wechat: payPage,
    get app() {
      return hasWeixinPlugin() ? weixin : undefined
    },
  },
  alipay: { browser: payPage },
}

/** False where no other app can be asked for the money: such a way isn't offered. */
export const worksHere = (way: PayWay, where: Surroundings): boolean =>
  !isOnline(way) || playsOtherApps() || payChannels[way][where] !== undefined

/** Of the ways that the seller offers, Alipay works only outside the app: what to say of it there. */
export function alipayHint(offered: readonly PayWay[], where: Surroundings): string {
  if (!offered.includes('alipay') || worksHere('alipay', where)) return ''
  const others = offered.some((way) => way !== 'alipay' && worksHere(way, where))
  return `应用内暂不能用支付宝付款，${others ? '请选择其他方式，或' : '请'}在手机浏览器里登录后付款`
}
