import { chooseAction } from '@/phone/dialogs.ts'
import type { View } from '@/phone/view.ts'
import { withPermission } from '@/shared/device/permission.ts'

const sources = [
  {
    type: 'photo',
    text: '拍照搜',
    title: '为了方便您拍摄体验以图识图功能，我们需要获取您设备的相册和储存权限',
  },
  {
    type: 'album',
    text: '选择相册',
    title: '为了方便您上传图片体验以图识图功能，我们需要获取您设备的相册和储存权限。',
  },
] as const

/** Asks for a photo or a picture from the album, and finds the goods on it. */
export async function searchByPicture(view: View): Promise<void> {
  const source = sources[(await chooseAction(sources.map(({ text }) => text))) ?? -1]
  if (!source) return
  const { type, title } = source
  await withPermission({ title, type, callback: () => void view.open('photoRecognition', { type }) })
}
