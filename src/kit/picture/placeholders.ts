import activity from './noActivityImage.svg'
import avatar from './noHeadImage.svg'
import goods from './noImage.svg'

/** What stands where a picture is missing or can't be loaded. */
export const placeholders = { goods, avatar, activity, code: '/images/app-qrcode.png' }

export type PictureKind = keyof typeof placeholders

/** For pictures that aren't ours to draw, as in rich text: the failure stops at the stand-in. */
export function showPlaceholder(event: Event, kind: PictureKind = 'goods'): void {
  const picture = event.target
  if (!(picture instanceof HTMLImageElement) || picture.dataset.standIn) return
  picture.dataset.standIn = 'true'
  picture.removeAttribute('srcset')
  picture.src = placeholders[kind]
}
