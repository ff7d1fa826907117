import { isWeixinBrowser } from '@/phone/device/app.ts'
import { GetWeixinJsConfig } from '@/platform/sharing.ts'
import type { Session } from '@/kit/session/session.ts'
import type { SharedLink } from './shareService.ts'

type Owner = Pick<Session, 'ParentmanufacturersId' | 'manufacturersId'>

const jsApiList = [
  'updateAppMessageShareData',
  'updateTimelineShareData',
  'onMenuShareAppMessage',
  'onMenuShareTimeline',
  'hideOptionMenu',
  'showOptionMenu',
] as const

/** WeChat's own bridge, once it trusts this page. Undefined outside WeChat, and when it refuses. */
async function trustedWeixin(owner: Owner) {
  if (!isWeixinBrowser()) return
  const { ParentmanufacturersId: mid, manufacturersId: cid } = owner
  const url = document.URL.replace(/#.*$/, '')
  const [{ default: wx }, { data }] = await Promise.all([
    import('weixin-js-sdk'),
    GetWeixinJsConfig({ mid, cid, url }),
  ])
  if (!data) return
  return new Promise<typeof wx | undefined>((resolve) => {
    wx.ready(() => resolve(wx))
    wx.error((error) => {
      console.warn('WeChat refused the page', error)
      resolve(undefined)
    })
    wx.config({ debug: false, ...data, jsApiList: [...jsApiList], openTagList: [] })
  })
}

/** From now on the menu of WeChat's browser shares this. False where that isn't possible. */
export async function weixinShareByBrowser(
  owner: Owner,
  link: SharedLink,
  /** Runs when somebody has shared the link by that menu. */
  onShared?: () => void,
): Promise<boolean> {
  const wx = await trustedWeixin(owner)
  if (!wx) return false
  const { title, content: desc, href } = link
  const imgUrl = new URL(link.thumb, document.baseURI).href
  const success = () => {}
  wx.showOptionMenu()
  wx.updateAppMessageShareData({ title, desc, link: href, imgUrl, success })
  wx.updateTimelineShareData({ title, link: href, imgUrl, success })
  if (onShared) {
    // The calls above only hear that the menu knows the link; these older ones, that somebody sent it.
    const told = { success: onShared, cancel() {} }
    wx.onMenuShareAppMessage({ title, desc, link: href, imgUrl, ...told })
    wx.onMenuShareTimeline({ title, link: href, imgUrl, ...told })
  }
  return true
}

/** Takes away the menu by which WeChat's browser shares a page, or with `isHidden` false brings it back. */
export async function hideWeixinMenu(owner: Owner, isHidden = true): Promise<void> {
  const wx = await trustedWeixin(owner)
  if (isHidden) wx?.hideOptionMenu()
  else wx?.showOptionMenu()
}
