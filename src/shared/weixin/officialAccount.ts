import { GetWxPublicNumSettings } from '@/platform/accounts.ts'
import { settings } from '@/settings.ts'
import { timestamp } from '@/kit/format/timestamp.ts'

/** A seller's official account at WeChat: the QR code to follow it, and whether customers can log in by WeChat. */
export async function askOfficialAccount(seller: { mid: string; cid: string }) {
  const { data } = await GetWxPublicNumSettings(seller)
  const name = data?.WeixPublicNum?.Uin
  return {
    code: name ? timestamp(`${settings.weixQrHost}/qr/code?username=${encodeURIComponent(name)}`) : '',
    allowsLogin: data?.AllowWeixLogin === true,
  }
}
