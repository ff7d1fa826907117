import { phoneSystem } from '@/phone/device/app.ts'
import { runsInApp } from '@/phone/runsInApp.ts'
import { GetIOSAppIsHiddenScanCode } from '@/platform/app.ts'
import { useLazyImport } from '@/kit/page/useLazyImport.ts'
import { useLastKnown } from '@/kit/session/useLastKnown.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** The way to the goods behind a code. Only the app has a scanner, and it needs the camera. */
export function useScanner() {
  const { view, session } = usePage()
  const hasScanner = useLastKnown('hasScanner', false)
  const opening = useLazyImport(() => import('./openScanner.ts'))
  void showsScanButton(session.ParentmanufacturersId).then((isShown) => (hasScanner.value = isShown))

  const scan = () => opening(({ openScanner }) => openScanner(view))
  return { hasScanner, scan }
}

/** Whether the scan button shows: only the app has a scanner, and a review on iOS may hide it. */
async function showsScanButton(top: string | undefined): Promise<boolean> {
  if (!runsInApp()) return false
  if (phoneSystem() !== 'ios' || !top) return true
  const { Result } = await GetIOSAppIsHiddenScanCode({ affidataId: top, version: '' })
  return !Result
}
