import { timestamp } from '@/kit/format/timestamp.ts'
import { placeholders } from '@/kit/picture/placeholders.ts'
import { loadPicture } from '@/shared/share/poster/loadPicture.ts'
import { whole, type Placed, sizesOf, type Size } from './composition.ts'

export type Drawn = HTMLCanvasElement

/** Copies a picture to a canvas: vector drawings may have no size of their own, and can't be drawn in part. */
function drawn(picture: CanvasImageSource & Size, longest: number): Drawn {
  const scale = longest / Math.max(picture.width, picture.height)
  const canvas = document.createElement('canvas')
  canvas.width = Math.max(1, Math.round(picture.width * scale))
  canvas.height = Math.max(1, Math.round(picture.height * scale))
  canvas.getContext('2d')!.drawImage(picture, 0, 0, canvas.width, canvas.height)
  return canvas
}

// A time stamp in each address avoids cached copies: those that a list has loaded may not be read from a canvas.

/** The picture of a product in the largest size that there is, or what stands in for it. */
export async function loadProduct(address: string): Promise<Drawn> {
  const sizes = address ? sizesOf(address).map(timestamp) : []
  const picture = await loadPicture(...sizes, placeholders.goods)
  return drawn(picture, 1000)
}

/** Loads the picture of the room behind the goods. */
export async function loadRoom(address: string): Promise<Drawn> {
  const isOwn = address.startsWith('data:')
  return drawn(await loadPicture(isOwn ? address : timestamp(address)), 1800)
}

/** Scales a photo of a room, and compresses it, so that it fits into the storage. */
export async function reducePhoto(dataUrl: string): Promise<string> {
  return drawn(await loadPicture(dataUrl), 1600).toDataURL('image/jpeg', 0.82)
}

/** Cuts and mirrors a product's picture as it is placed in the room. */
export function cutPicture(picture: Drawn, { cut, flipX }: Pick<Placed, 'cut' | 'flipX'>): Drawn {
  if (cut === whole && !flipX) return picture
  const canvas = document.createElement('canvas')
  canvas.width = Math.max(1, Math.round(picture.width * cut.w))
  canvas.height = Math.max(1, Math.round(picture.height * cut.h))
  const context = canvas.getContext('2d')!
  if (flipX) {
    context.translate(canvas.width, 0)
    context.scale(-1, 1)
  }
  context.drawImage(picture, -picture.width * cut.x, -picture.height * cut.y)
  return canvas
}
