import activity from './noActivityImage.svg'
import avatar from './noHeadImage.svg'
import goods from './noImage.svg'

/** What stands where a picture is missing or can't be loaded. */
export const placeholders = { goods, avatar, activity, code: '/images/app-qrcode.png' }

export type PictureKind = keyof typeof placeholders

/** Replaces a broken picture by a placeholder, in rich text and the like. A placeholder that fails as well stays. */
export function showPlaceholder(event: Event, kind: PictureKind = 'goods'): void {
  const picture = event.target
  if (!(picture instanceof HTMLImageElement) || picture.dataset.standIn) return
  picture.dataset.standIn = 'true'
  picture.removeAttribute('srcset')
  picture.src = placeholders[kind]
}
