import { isWeixinBrowser } from '@/phone/device/app.ts'
import type { PayMethodSwitches } from '@/platform/payment.ts'

export type PayWay = 'deposit' | 'transfer' | 'alipay' | 'wechat' | 'business'
export type Surroundings = 'app' | 'wechat' | 'browser'

/** Where a payment is to be made: other apps can't be reached alike from everywhere. */
export function surroundings(inApp: boolean): Surroundings {
  if (inApp) return 'app'
  return isWeixinBrowser() ? 'wechat' : 'browser'
}

const everywhere = ['app', 'wechat', 'browser'] as const
/** Browsers keep the two apps apart: WeChat's knows only its own, all others only Alipay. */
const places: Record<PayWay, readonly Surroundings[]> = {
  deposit: everywhere,
  transfer: everywhere,
  alipay: ['app', 'browser'],
  wechat: ['app', 'wechat'],
  business: everywhere,
}
export const worksIn = (way: PayWay, where: Surroundings): boolean => places[way].includes(where)

/** The ways of paying that the seller offers here, in the order of their list. */
export function offeredWays(offers: PayMethodSwitches, where: Surroundings): PayWay[] {
  const ways: Record<PayWay, boolean> = {
    deposit: offers.isBalancePayment,
    transfer: offers.isOffPayment,
    alipay: where === 'app' ? offers.isAppAlPay : where === 'browser' && offers.isWebAlPay,
    wechat: where === 'app' ? offers.isAppWxPay : where === 'wechat' && offers.isWebWxPay,
    business: offers.isWxBusinessPay,
  }
  return (Object.keys(ways) as PayWay[]).filter((way) => ways[way])
}
