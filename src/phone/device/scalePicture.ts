export interface Size {
  width: number
  height: number
}

export interface ScaledPicture extends Size {
  /** As Base64 text, without the head of its data URL. */
  data: string
}

/** In px: a picture of this size can be drawn on any phone. */
const drawable = 100

/**
 * Redraws a picture in the size that `fit` gives it, as a PNG or, by its quality (0 to 1), a JPEG. One that is too large for
 * the phone becomes smaller. Fails when the file is no picture.
 */
export async function scalePicture(
  dataUrl: string,
  fit: (size: Size) => Size = (size) => size,
  { jpeg }: { jpeg?: number } = {},
): Promise<ScaledPicture> {
  const picture = new Image()
  picture.src = dataUrl
  await picture.decode()
  let size = fit({ width: picture.naturalWidth, height: picture.naturalHeight })
  for (;;) {
    const data = base64Of(draw(picture, size, jpeg))
    if (data) return { ...size, data }
    if (Math.max(size.width, size.height) < drawable) throw new Error('The picture could not be drawn')
    size = { width: Math.ceil(size.width * 0.7), height: Math.ceil(size.height * 0.7) }
  }
}

/** The picture as a data URL; "data:," if the canvas would be too large. */
function draw(picture: HTMLImageElement, size: Size, jpeg: number | undefined): string {
  const canvas = Object.assign(document.createElement('canvas'), size)
  const pen = canvas.getContext('2d')
  if (!pen) return 'data:,'
  if (jpeg) {
    // White below the picture: its transparent parts would be black in a JPEG.
    pen.fillStyle = '#fff'
    pen.fillRect(0, 0, size.width, size.height)
  }
  pen.drawImage(picture, 0, 0, size.width, size.height)
  return jpeg ? canvas.toDataURL('image/jpeg', jpeg) : canvas.toDataURL('image/png')
}

export const base64Of = (dataUrl: string): string => dataUrl.slice(dataUrl.indexOf(',') + 1)
