import { drawPicture, fillBox, newPoster } from './canvas.ts'
import { loadPicture } from './loadPicture.ts'

/** A picture that lies on the web, as a data URL that apps and albums take. */
export async function storedPicture(address: string): Promise<string> {
  const picture = await loadPicture(address)
  const { naturalWidth: width, naturalHeight: height } = picture
  // Vector pictures may name a small size, but are sharp in any.
  const { canvas, pen } = newPoster(width, height, Math.max(1, 1080 / width))
  // Transparent parts would turn black in a JPEG.
  fillBox(pen, [0, 0, width, height], '#fff')
  drawPicture(pen, picture, [0, 0, width, height])
  return canvas.toDataURL('image/jpeg', 0.95)
}
