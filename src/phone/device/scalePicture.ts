export interface Size {
  width: number
  height: number
}

export interface ScaledPicture extends Size {
  /** As Base64 text, without the head of its data URL. */
  data: string
}

/**
 * Redraws a picture in the size that `fit` gives it, as a PNG or, by its quality (0 to 1), a JPEG. Fails when the file is
 * no picture.
 */
export async function scalePicture(
  dataUrl: string,
  fit: (size: Size) => Size = (size) => size,
  { jpeg }: { jpeg?: number } = {},
): Promise<ScaledPicture> {
  const picture = new Image()
  picture.src = dataUrl
  await picture.decode()
  const size = fit({ width: picture.naturalWidth, height: picture.naturalHeight })
  const canvas = Object.assign(document.createElement('canvas'), size)
  const pen = canvas.getContext('2d')!
  if (jpeg) {
    // What was transparent would be black.
    pen.fillStyle = '#fff'
    pen.fillRect(0, 0, size.width, size.height)
  }
  pen.drawImage(picture, 0, 0, size.width, size.height)
  return {
    ...size,
    data: base64Of(jpeg ? canvas.toDataURL('image/jpeg', jpeg) : canvas.toDataURL('image/png')),
  }
}

export const base64Of = (dataUrl: string): string => dataUrl.slice(dataUrl.indexOf(',') + 1)
