import { scalePicture } from '@/phone/device/scalePicture.ts'
import { chooseAction } from '@/phone/dialogs.ts'
import type { View } from '@/phone/view.ts'
import { withPermission } from '@/shared/device/permission.ts'
import { takeOnePhoto, pickOnePicture } from '@/shared/device/pictures.ts'

/** Length of the shorter side, in pixels: no page shows avatars larger. */
const avatarSize = 480

/** A new avatar, from the camera or the album, as a data URL. */
export async function chooseAvatar(view: View, take: (dataUrl: string) => void): Promise<void> {
  // A browser's chooser offers the camera by itself.
  if (!view.inApp) return pickOnePicture(take)
  const way = await chooseAction(['打开拍照', '从手机相册选择'])
  if (way === 0) {
    await withPermission({
      title: '为方便您修改头像，我们需要申请您设备的相机、储存权限',
      type: 'photo',
      callback: () => void takeOnePhoto(take),
    })
  } else if (way === 1) {
    await withPermission({
      title: '为方便您修改头像，我们需要申请您设备的相册、储存权限',
      type: 'album',
      callback: () => void pickOnePicture(take),
    })
  }
}

/** Scales a picture for the upload; undefined for what is no picture. */
export const scaleAvatar = (dataUrl: string) =>
  scalePicture(
    dataUrl,
    ({ width, height }) => {
      const scale = Math.min(1, avatarSize / Math.min(width, height))
      return { width: Math.round(width * scale), height: Math.round(height * scale) }
    },
    { jpeg: 0.85 },
  ).catch(() => undefined)
