import { settings } from '../../settings.ts'
import { runsInApp } from '../runsInApp.ts'
import { askOtherApp, playsOtherApps } from './otherApps.ts'
import { hasWeixinPlugin, weixinPlugin } from './weixinPlugin.ts'

/** Whether the app can ask WeChat who its user is. */
export const canAskWeixin = (): boolean => runsInApp() && (playsOtherApps() || hasWeixinPlugin())

/** A code by which the platform knows the WeChat user; undefined when they'd rather not say. */
export function askWeixinUser(): Promise<string | undefined> {
  return askOtherApp({
    app: '微信',
    asks: '授权登录',
    details: [settings.app_name],
    outcomes: [{ label: '同意', outcome: 'weixin-app' }],
    async really() {
      try {
        const { CapacitorWechat } = await weixinPlugin()
        return (await CapacitorWechat.auth({ scope: 'snsapi_userinfo' })).code
      } catch (error) {
        console.warn('WeChat did not say who uses it', error)
        return undefined
      }
    },
  })
}
