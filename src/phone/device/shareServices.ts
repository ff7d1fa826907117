/*
 * Offers the apps that content can be shared to, and turns one common message shape into what each
 * way of sending needs. `shareServices` picks the way: services that go through `askOtherApp` with
 * preset outcomes, or the WeChat plugin, or none. Callers see the same `ShareService` either way,
 * and sending or launching answers with a boolean. On the plugin's way, `forPlugin` translates the
 * message, and `readableElsewhere` first makes its thumbnail readable outside the client.
 */
import { runsInApp } from '../runsInApp.ts'
import { askOtherApp, playsOtherApps } from './otherApps.ts'
import { readDataUrl } from './readDataUrl.ts'
import { hasWeixinPlugin, weixinPlugin } from './weixinPlugin.ts'

export type ShareServiceId = 'weixin' | 'qq'

/** Whom WeChat sends it to: a chat, or its moments. */
export type ShareScene = 'WXSceneSession' | 'WXSceneTimeline'

export type ShareMessage =
  | {
      type: 'image'
      /** As data URLs. */
      pictures: [string]
      extra: { scene: ShareScene }
    }
  | {
      type: 'web'
      title: string
      content: string
      href: string
      thumbs: [string]
      extra: { scene: ShareScene }
    }
  | {
      /** Can only be sent to a chat. */
      type: 'miniProgram'
      title: string
      content: string
      thumbs: [string]
      miniProgram: { id: string; type: number; webUrl: string; path: string }
    }

/** Another app of the phone that takes what is shared. */
export interface ShareService {
  id: ShareServiceId
  isInstalled(): Promise<boolean>
  /** False when it wasn't sent. */
  send(message: ShareMessage): Promise<boolean>
  /** Only WeChat has them. `type`: 0 release, 1 test, 2 trial. False when it didn't open. */
  launchMiniProgram?(program: MiniProgram): Promise<boolean>
}

interface MiniProgram {
  id: string
  path: string
  type: number
}

/** What can be shared to from here. A browser hands nothing to other apps. */
export function shareServices(): readonly ShareService[] {
  if (!runsInApp()) return []
  // Comes before the plugin check, so where other apps are played the real plugin is never used,
  // even if it is there.
  if (playsOtherApps())
    return [{ ...played('weixin', '微信'), launchMiniProgram: playMiniProgram }, played('qq', 'QQ')]
  return hasWeixinPlugin() ? [weixin] : []
}

async function playMiniProgram({ id, path }: MiniProgram): Promise<boolean> {
  const opened = await askOtherApp({
    app: '微信',
    asks: '打开小程序',
    details: [id, path].filter(Boolean),
    outcomes: [
      { label: '已打开', outcome: true },
      { label: '打开失败', outcome: false },
    ],
  })
  // Only an explicit true counts as opened; an undefined answer becomes false, as the interface
  // promises.
  return opened === true
}

const kinds = { image: '图片', web: '链接', miniProgram: '小程序卡片' }

function played(id: ShareServiceId, app: string): ShareService {
  return {
    id,
    isInstalled: async () => true,
    async send(message) {
      // The type is tested first because a mini program message has no `extra`; it therefore
      // always goes to a chat.
      const isToAll = message.type !== 'miniProgram' && message.extra.scene === 'WXSceneTimeline'
      const sent = await askOtherApp({
        app,
        asks: `${isToAll ? '发到朋友圈' : '发给好友'}：${kinds[message.type]}`,
        details: detailsOf(message),
        outcomes: [
          { label: '发送', outcome: true },
          { label: '发送失败', outcome: false },
        ],
      })
      return sent === true
    },
  }
}

function detailsOf(message: ShareMessage): string[] {
  if (message.type === 'image') return []
  // Empty parts are dropped: a mini program titled "Lamp" without content gives just ["Lamp"],
  // since its missing link stands as ''.
  return [message.title, message.content, message.type === 'web' ? message.href : ''].filter(Boolean)
}

const weixin: ShareService = {
  id: 'weixin',
  async isInstalled() {
    try {
      // Loading and initializing the plugin may fail too, which then counts as not installed.
      const { CapacitorWechat } = await weixinPlugin()
      return (await CapacitorWechat.isInstalled()).installed
    } catch (error) {
      console.warn('检测APP是否安装的异常：', error)
      return false
    }
  },
  async send(message) {
    // The plugin takes the scene as a number: 'WXSceneTimeline' becomes 1, while a chat and every
    // mini program become 0.
    const scene = message.type !== 'miniProgram' && message.extra.scene === 'WXSceneTimeline' ? 1 : 0
    try {
      const { CapacitorWechat } = await weixinPlugin()
      // `forPlugin` is awaited within the try, so a thumbnail that can't be fetched also ends in
      // false instead of a rejection.
      await CapacitorWechat.share({ scene, ...(await forPlugin(message)) })
      return true
    } catch (error) {
      console.warn('WeChat did not take it', error)
      return false
    }
  },
  async launchMiniProgram({ id: username, path, type }) {
    try {
      const { CapacitorWechat } = await weixinPlugin()
      await CapacitorWechat.openMiniProgram({ username, path, type })
      return true
    } catch (error) {
      console.warn('The mini program did not open', error)
      return false
    }
  },
}

/** A picture's address that other apps can read: the client's own pictures become data URLs. */
export async function readableElsewhere(address: string): Promise<string> {
  // A relative address such as "/icon-192.png" resolves against the page and is fetched when that
  // gives the client's own origin. A data URL has the origin "null", so it passes through
  // unchanged.
  if (new URL(address, document.baseURI).origin !== location.origin) return address
  return readDataUrl(await (await fetch(address)).blob())
}

async function forPlugin(message: ShareMessage) {
  // Pictures are data URLs already and need no conversion, unlike the thumbnails below.
  if (message.type === 'image') return { type: 'image', imageUrl: message.pictures[0] } as const
  const { title, content: description } = message
  const thumb = await readableElsewhere(message.thumbs[0])
  if (message.type === 'web') {
    return { type: 'link', title, description, link: message.href, thumbUrl: thumb } as const
  }
  const { id, type, webUrl, path } = message.miniProgram
  return {
    type: 'miniprogram',
    title,
    description,
    imageUrl: thumb,
    miniProgramUsername: id,
    miniProgramType: type,
    miniProgramWebPageUrl: webUrl,
    miniProgramPath: path,
  } as const
}
