/*
 * Fetches the data that starts an online payment by one of three requests, chosen by way and
 * surroundings, and returns each outcome as `data` and `Message`.
 */
import {
  GetOrderAliPay,
  GetWeixinPayPageCode,
  GetWxAppPay,
  type OnlinePayData,
} from '@/platform/onlinePay.ts'
import type { Session } from '@/kit/session/session.ts'
import type { OnlineWay } from './payChannels.ts'
import type { Surroundings } from './payWays.ts'

/** Asks the platform for the data with which WeChat or Alipay starts a payment. `money` is in fen. */
export async function prepareOnlinePay(
  { customerId, dbkey, ParentmanufacturersId: pmid, manufacturersId: mid }: Session,
  { way, where, isShop = false }: { way: OnlineWay; where: Surroundings; isShop?: boolean },
  orderId: string,
  money: number,
): Promise<{ data?: OnlinePayData; Message: string }> {
  switch (way) {
    case 'wechat': {
      // This request takes the sum as a string, the other two as a number.
      if (where === 'app') return GetWxAppPay({ pmid, mid, orderId, customerId, money: String(money) })
      const { data: para, failed } = await GetWeixinPayPageCode({
        dbkey,
        orderId,
        total_fee: money,
        ManufacturersId: mid,
        isShop,
      })
      if (para) return { data: { para }, Message: '' }
      // Only a request that was answered, yet without data, adds the advice to check the WeChat
      // Pay setup.
      return { Message: `发起微信支付授权失败${failed ? '' : ',请检查是否开通微信支付并已配置'}` }
    }
    case 'alipay': {
      // Every place but the app gets 0, so 'wechat' and 'browser' look alike here.
      const flagType = where === 'app' ? 1 : 0
      const asked = { dbkey, customerId, orderId, money, flagType, isShop } as const
      const { ReturnObj: data, Message } = await GetOrderAliPay(asked)
      return { data, Message }
    }
  }
}
