import type { WeChatConfig } from '@/platform/records.ts'
import { settings } from '@/settings.ts'

/** The mini program that shared cards open: the manufacturer's own, or the platform's. */
export function wechatConfigOf(own: WeChatConfig | undefined) {
  return {
    wechatConfig: {
      id: own?.OriginalId || settings.wechatMiniId,
      type: settings.wechatType,
      webUrl: settings.wechatMiniWebUrl,
    },
    wechatAppId: own?.AppId || settings.wechatAppId,
  }
}
