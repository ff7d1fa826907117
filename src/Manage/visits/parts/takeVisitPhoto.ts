import type { Picture } from '@/phone/device/pictures.ts'
import { scalePicture, type Size } from '@/phone/device/scalePicture.ts'
import { chooseAction, toast } from '@/phone/dialogs.ts'
import { runsInApp } from '@/phone/runsInApp.ts'
import { withPermission } from '@/shared/device/permission.ts'
import { takeOnePhoto, pickOnePicture } from '@/shared/device/pictures.ts'
import { newRecordId } from '@/kit/session/newRecordId.ts'
import type { VisitPhoto } from './visit.ts'

const longestSide = 1600

/** Scales a photo down for slow networks: prices on a shelf can still be read. */
function fitVisitPhoto({ width, height }: Size): Size {
  const share = Math.min(1, longestSide / Math.max(width, height))
  return { width: Math.round(width * share), height: Math.round(height * share) }
}

/** Takes a photo with the camera. With `album` it can be chosen from the album instead. */
export async function takeVisitPhoto(
  take: (photo: VisitPhoto) => void,
  { album = false }: { album?: boolean } = {},
): Promise<void> {
  const way = album ? await chooseAction(['拍照', '从相册选择']) : 0
  if (way === undefined) return

  async function scale(dataUrl: Picture['dataUrl']): Promise<void> {
    try {
      const { data } = await scalePicture(dataUrl, fitVisitPhoto, { jpeg: 0.8 })
      take({ id: newRecordId(), src: `data:image/jpeg;base64,${data}`, isSent: false })
    } catch {
      toast('图片无法读取，请重新选择')
    }
  }
  const callback = () => void (way === 0 ? takeOnePhoto : pickOnePicture)((dataUrl) => void scale(dataUrl))
  // A browser asks for the permission itself.
  if (!runsInApp()) return callback()
  await withPermission({
    title: '为了方便您上传拜访图片，我们需要获取您设备的相机、相册和储存权限',
    type: way === 0 ? 'photo' : 'album',
    callback,
  })
}
