import { withPermission } from '@/shared/device/permission.ts'
import { takeOnePhoto, pickOnePicture, type TakePicture } from '@/shared/device/pictures.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { reducePhoto } from './pictures.ts'

const titles = {
  photo: '需要使用相机，才能拍下房间，把商品放进去看效果',
  album: '需要读取相册，才能选择房间的照片，把商品放进去看效果',
}

/** A photo of the customer's own room, from the camera or the album. */
export function useRoomPhoto(callback: (dataUrl: string) => Promise<void>) {
  const { view } = usePage()
  const take: TakePicture = async (dataUrl) => callback(await reducePhoto(dataUrl).catch(() => dataUrl))

  return async (type: 'photo' | 'album'): Promise<void> => {
    const ask = () => void (type === 'photo' ? takeOnePhoto(take) : pickOnePicture(take))
    if (view.inApp) await withPermission({ title: titles[type], type, callback: ask })
    else ask()
  }
}
