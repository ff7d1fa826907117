/*
 * Sends pictures, links and mini-program cards to WeChat or QQ. Each exported sender first asks
 * `shareAction` for a usable app, then hands its message to `send`, which tells the user how it
 * went. False means that the app was missing or the sending failed; either way a toast has been
 * shown, so callers needn't add one.
 */
import {
  shareServices,
  type ShareMessage,
  type ShareScene,
  type ShareService,
  type ShareServiceId,
} from '@/phone/device/shareServices.ts'
import { toast } from '@/phone/dialogs.ts'
import type { Session } from '@/kit/session/session.ts'

export interface MiniProgramCard {
  title: string
  content: string
  /** The picture's address. */
  thumb: string
  /** The mini program's page with its query. */
  path: string
}

const appNames: Record<ShareServiceId, string> = { weixin: '微信', qq: 'QQ' }

/** The app to share to. Undefined when it isn't there, which the user is told. */
async function shareAction(id: ShareServiceId): Promise<ShareService | undefined> {
  // Two different obstacles: the service may be absent from this device's list, or be listed while
  // its app isn't installed. Each has its own toast, and both end in undefined.
  const service = shareServices().find((one) => one.id === id)
  if (!service) toast('无效的分享服务')
  else if (await service.isInstalled()) return service
  else toast(`请安装${appNames[id]}`)
  return undefined
}

async function send(service: ShareService, message: ShareMessage): Promise<boolean> {
  const sent = await service.send(message)
  toast(sent ? '分享成功!' : '分享失败!')
  return sent
}

/** `picture` is a data URL. */
function shareMessageImage(service: ShareService, scene: ShareScene, picture: string): Promise<boolean> {
  return send(service, { type: 'image', pictures: [picture], extra: { scene } })
}

/** Opens the mini program, where the session's seller has one. */
function shareMessageMinPro(
  service: ShareService,
  { wechatConfig }: Pick<Session, 'wechatConfig'>,
  { title, content, thumb, path }: MiniProgramCard,
): Promise<boolean> {
  // A thumb may be a path within the app, such as "/icon-192.png". It is resolved against the
  // page's base address; one that is already absolute keeps its own host.
  const thumbs: [string] = [new URL(thumb, document.baseURI).href]
  return send(service, {
    type: 'miniProgram',
    title,
    content,
    thumbs,
    miniProgram: { ...wechatConfig, path },
  })
}

export async function sendImage(id: ShareServiceId, scene: ShareScene, picture: string): Promise<boolean> {
  const service = await shareAction(id)
  return service ? shareMessageImage(service, scene, picture) : false
}

export interface SharedLink {
  title: string
  content: string
  href: string
  thumb: string
}

export async function sendLink(id: ShareServiceId, scene: ShareScene, link: SharedLink): Promise<boolean> {
  const service = await shareAction(id)
  if (!service) return false
  const { title, content, href, thumb } = link
  const thumbs: [string] = [new URL(thumb, document.baseURI).href]
  return send(service, { type: 'web', title, content, href, thumbs, extra: { scene } })
}

export async function sendCard(session: Session, card: MiniProgramCard): Promise<boolean> {
  // Cards go to WeChat alone, so unlike the other senders this one takes neither an app nor a
  // scene.
  const service = await shareAction('weixin')
  return service ? shareMessageMinPro(service, session, card) : false
}
