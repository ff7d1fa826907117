import { settings } from '../../settings.ts'
import { toast } from '../dialogs.ts'
import type { View } from '../view.ts'
import { whereTo } from './destination.ts'
import { askOtherApp, openAppLink } from './otherApps.ts'

const appNames: Record<string, string> = {
  weixin: '微信',
  alipays: '支付宝',
  mqq: 'QQ',
  iosamap: '高德地图',
  androidamap: '高德地图',
  baidumap: '百度地图',
  tel: '电话',
}

/**
 * Opens an address that came from outside: a scanned code, a server's link, a launch parameter. Our own pages open
 * as views, other sites in the system's browser, links of known apps in their app. True when it was opened.
 */
export async function openOutside(address: string, view: Pick<View, 'open'>): Promise<boolean> {
  const destination = whereTo(address, location.origin, settings.appSchemes.split(','))
  if (destination.kind === 'page') {
    await view.open(destination.address)
    return true
  }
  if (destination.kind === 'site') {
    window.open(destination.address, '_blank', 'noopener,noreferrer')
    return true
  }
  if (destination.kind === 'refused') {
    toast('不能打开这个地址')
    return false
  }
  const app = appNames[destination.scheme] ?? destination.scheme
  const opened = await askOtherApp({
    app,
    asks: `打开${app}`,
    details: [destination.address],
    outcomes: [
      { label: '已打开', outcome: true },
      { label: '手机上没有安装', outcome: false },
    ],
    really: () => openAppLink(destination.address),
  })
  if (opened === false) toast(`没有打开${app}，请确认手机上已安装`)
  return opened === true
}
