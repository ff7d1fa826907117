import { viewId } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'
import { withPermission } from './permission.ts'

/** Opens the scanner that finds the goods behind a code. One that is open already would hold the camera. */
export async function openScanner(view: View): Promise<void> {
  const scanner = viewId('scanCanvas')
  view.closeWhere((id) => id === scanner)
  await withPermission({
    title: '为了方便您使用扫一扫识别商品功能，我们需要获取您设备的相机拍摄和录制、储存权限',
    type: 'photo',
    callback: () => void view.open('scanCanvas'),
  })
}
