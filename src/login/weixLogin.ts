import { leaveTo } from '@/phone/device/leaveTo.ts'
import { toast } from '@/phone/dialogs.ts'
import { GetWebPageOauthCodeUrl } from '@/platform/QorvWebService.ts'
import { settings } from '@/settings.ts'
import { timestamp } from '@/shared/format/timestamp.ts'

/** The mall that the start page was opened for, and who shared it. */
export interface Mall {
  mid: string
  cid: string
  staffId: string
}

/** Leads to WeChat's own sign-in, which returns to the mall's registration. */
export async function weixLoginByBrowser({ mid, cid, staffId }: Mall): Promise<void> {
  const para = [mid, cid, staffId, Date.now()].join(',')
  const redirect_uri = `${settings.WeixRedirectUri}/Client/weix_register_one.html?para=${para}`
  const { data, failed } = await GetWebPageOauthCodeUrl({ mid, cid, redirect_uri })
  if (failed) toast('发起微信登录授权失败')
  else if (!data) toast('发起微信登录授权失败,请检查微信公众号配置')
  else if (!data.Result) toast(data.Message)
  else if (!leaveTo(timestamp(data.Content))) toast('发起微信登录授权失败')
}
