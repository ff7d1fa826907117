import { chooseAction } from '@/phone/dialogs.ts'
import { withPermission } from '@/shared/device/permission.ts'
import { takeOnePhoto, pickOnePicture, type TakePicture } from '@/shared/device/pictures.ts'

/** A photo from the camera or the album. Only the app may take one. */
export async function takeShopPhoto(take: TakePicture): Promise<void> {
  const way = await chooseAction(['拍照', '从相册选择'])
  if (way === undefined) return
  await withPermission({
    title: '为了方便您上传店铺图片，我们需要获取您设备的相册和储存权限',
    type: way === 0 ? 'photo' : 'album',
    callback: () => void (way === 0 ? takeOnePhoto(take) : pickOnePicture(take)),
  })
}
