import { copyText } from '@/phone/device/clipboard.ts'
import { canSavePictures } from '@/phone/device/app.ts'
import { savePicture } from '@/phone/device/savePicture.ts'
import { shareServices, type ShareScene, type ShareServiceId } from '@/phone/device/shareServices.ts'
import { canShareBySystem, shareBySystem } from '@/phone/device/systemShare.ts'
import { toast } from '@/phone/dialogs.ts'
import { getBlob } from '@/shared/files/dataUrl.ts'
import { usePage } from '@/kit/session/usePage.ts'
import type { ShareForm, ShareWay } from './shareForm.ts'
import { sendCard, sendImage, sendLink } from './shareService.ts'

/** "system" is the browser's own share sheet, which stands in for the apps that it doesn't reach. */
export type OpenWay = ShareWay | 'system'

const targets: Partial<Record<OpenWay, [ShareServiceId, ShareScene]>> = {
  friend: ['weixin', 'WXSceneSession'],
  moments: ['weixin', 'WXSceneTimeline'],
  qq: ['qq', 'WXSceneSession'],
}

const posterName = () => `${Date.now()}.jpg`

/** Whether it sends or saves the form's poster, which may still be on its way. */
export function takesPoster(way: OpenWay, { poster, link, card }: ShareForm): boolean {
  const goesWithout = way === 'copy' || (way === 'friend' && card) || (way === 'qq' && link)
  return !!poster && !goesWithout
}

/** What can be done from here with something shared. */
export function useShareWays() {
  const { view, session } = usePage()
  const services = shareServices().map(({ id }) => id)

  function waysOf({ ways, poster, link }: ShareForm): OpenWay[] {
    const open = ways.filter((way) => {
      const [service] = targets[way] ?? []
      if (service) return services.includes(service)
      // No saving while a store reviews the app: it wouldn't admit one that saves to the album.
      return way !== 'save' || (canSavePictures() && !(view.inApp && session.IsPublishApp))
    })
    const blank = new File([], 'poster.jpg', { type: 'image/jpeg' })
    // A mini program's card is for WeChat alone.
    const shared = poster ? { files: [blank] } : link && { url: link.href }
    const canAsk = !services.length && shared && canShareBySystem(shared)
    return canAsk ? ['system', ...open] : open
  }

  /** Shares in one way. True when it left the phone. `picture` is the form's poster. */
  async function take(way: OpenWay, { link, card }: ShareForm, picture = ''): Promise<boolean> {
    if (way === 'save') {
      const saved = view.inApp ? '已保存图片到相册' : '保存成功'
      toast((await savePicture(picture, posterName())) ? saved : '保存图片到相册失败')
      return false
    }
    if (way === 'copy') {
      toast(link && (await copyText(link.href)) ? '链接已复制' : '复制失败，请长按链接复制')
      return false
    }
    if (way === 'system') {
      const file = picture && new File([getBlob(picture)], posterName(), { type: 'image/jpeg' })
      const sent = await shareBySystem(file ? { files: [file] } : { title: link?.title, url: link?.href })
      if (!sent) toast('分享失败!')
      return false
    }
    const [id, scene] = targets[way]!
    if (way === 'friend' && card) return sendCard(session, card)
    if (link && (way === 'qq' || !picture)) return sendLink(id, scene, link)
    return sendImage(id, scene, picture)
  }

  return { waysOf, take }
}
