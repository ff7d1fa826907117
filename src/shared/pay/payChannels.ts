import { leaveTo } from '@/phone/device/leaveTo.ts'
import { playsOtherApps } from '@/phone/device/otherApps.ts'
import { hasWeixinPlugin, payByWeixin } from '@/phone/device/weixinPlugin.ts'
import type { OnlinePayData } from '@/platform/onlinePay.ts'
import type { PayWay, Surroundings } from './payWays.ts'

export type OnlineWay = 'alipay' | 'wechat'

/** "elsewhere": the page is left for the payment, which leads back to it. */
export type Channel = (para: OnlinePayData['para']) => Promise<boolean | 'elsewhere' | undefined>

const payPage: Channel = async (para) => (typeof para === 'string' && leaveTo(para) ? 'elsewhere' : false)

const weixin: Channel = async (para) => typeof para === 'object' && payByWeixin(para)

/** What can really pay, and where. From an app Alipay can't be asked yet. */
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
  (way !== 'alipay' && way !== 'wechat') || playsOtherApps() || payChannels[way][where] !== undefined
