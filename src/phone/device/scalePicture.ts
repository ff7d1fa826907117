export interface Size {
  width: number
  height: number
}

export interface ScaledPicture extends Size {
  /** A PNG as Base64 text, without the head of its data URL. */
  data: string
}

/** Redraws a picture in the size that `fit` gives it. Fails when the file is no picture. */
export async function scalePicture(dataUrl: string, fit: (size: Size) => Size): Promise<ScaledPicture> {
  const picture = new Image()
  picture.src = dataUrl
  await picture.decode()
  const size = fit({ width: picture.naturalWidth, height: picture.naturalHeight })
  const canvas = document.createElement('canvas')
  canvas.width = size.width
  canvas.height = size.height
  canvas.getContext('2d')?.drawImage(picture, 0, 0, size.width, size.height)
  return { ...size, data: base64Of(canvas.toDataURL('image/png')) }
}

export const base64Of = (dataUrl: string): string => dataUrl.slice(dataUrl.indexOf(',') + 1)
