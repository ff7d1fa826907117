import { viewId } from '@/phone/address.ts'
import { showsScanButton } from '@/kit/login/storeReview.ts'
import { useLazyImport } from '@/kit/page/useLazyImport.ts'
import { useLastKnown } from '@/kit/session/useLastKnown.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** The way to the goods behind a code. Only the app has a scanner, and it needs the camera. */
export function useScanner() {
  const { view, session } = usePage()
  const hasScanner = useLastKnown('hasScanner', false)
  const asking = useLazyImport(() => import('./permission.ts'))
  void showsScanButton(session.ParentmanufacturersId).then((isShown) => (hasScanner.value = isShown))

  async function scan(): Promise<void> {
    const scanner = viewId('scanCanvas')
    view.closeWhere((id) => id === scanner)
    await asking(({ withPermission }) =>
      withPermission({
        title: '为了方便您使用扫一扫识别商品功能，我们需要获取您设备的相机拍摄和录制、储存权限',
        type: 'photo',
        callback: () => void view.open('scanCanvas'),
      }),
    )
  }

  return { hasScanner, scan }
}
