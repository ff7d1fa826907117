import { pickPicture, takePhoto, type Picture } from '@/phone/device/pictures.ts'
import { toast } from '@/phone/dialogs.ts'

export type TakePicture = (dataUrl: Picture['dataUrl'], extension: Picture['extension']) => void

/**
 * Takes one photo. A page that exists for this photo alone passes what to do `without` one: `() => view.back()`.
 * All others stay as they are, with what was typed.
 */
export async function takeOnePhoto(
  callback: TakePicture,
  { without }: { without?: () => void } = {},
): Promise<void> {
  const photo = await takePhoto().catch(sayUnreadable)
  if (photo) callback(photo.dataUrl, photo.extension)
  else without?.()
}

/** Picks one picture from the album, in the same way. */
export async function pickOnePicture(
  callback: TakePicture,
  { without }: { without?: () => void } = {},
): Promise<void> {
  let picture: Picture | undefined
  try {
    picture = await pickPicture()
  } catch (error) {
    return sayUnreadable(error)
  }
  if (picture) return callback(picture.dataUrl, picture.extension)
  toast('取消选择图片')
  without?.()
}

function sayUnreadable(error: unknown): undefined {
  toast('读取拍照文件错误：' + (error instanceof Error ? error.message : String(error)))
}
