/*
 * Takes a check-in from permission to position. `getPlace` lets one search run at a time,
 * `mayLocate` settles whether the phone may be located, and `findPlace` hands coordinates and
 * address to `takePlace`, which works on the form's input.
 */
import { shallowRef } from 'vue'
import { phoneSystem } from '@/phone/device/app.ts'
import { isLocationOn, tellWhereToAllow, requestAndroidPermission } from '@/phone/device/permissions.ts'
import { locate, PositionFailure } from '@/phone/device/position.ts'
import { alert, confirm } from '@/phone/dialogs.ts'
import { GetAddress } from '@/platform/region.ts'
import { useTimeout } from '@/kit/page/listeners.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { useCheckIn } from '../parts/useCheckIn.ts'
import type { VisitForm } from '../parts/useVisitForm.ts'

/** Locates the phone for a check-in. Who refuses the permission is led back: the page needs it. */
export function useOwnPlace(form: VisitForm) {
  const { view } = usePage()
  const isLocating = shallowRef(false)
  const { start: backSoon } = useTimeout(() => view.back(), 400)
  const { takePlace } = useCheckIn(() => form.input)

  async function mayLocate(): Promise<boolean> {
    if (!(await isLocationOn())) {
      await alert('位置服务未开启')
      backSoon()
      return false
    }
    const answer = await requestAndroidPermission('android.permission.ACCESS_FINE_LOCATION')
    if (answer === 1) return true
    // On Android the answer 0 leads straight back; any other refusal first offers a way to the
    // settings.
    if (answer === 0 && phoneSystem() === 'android') {
      await alert('拒绝本次申请的权限', { confirm: '返回拜访列表' })
      backSoon()
    } else if (await confirm('位置服务未开启', { cancel: '返回拜访列表', confirm: '去设置' })) {
      // The result is still false after this, so `getPlace` has to be called again to locate the
      // phone.
      await tellWhereToAllow()
    } else backSoon()
    return false
  }

  async function findPlace(isAsked: boolean): Promise<void> {
    if (!(await mayLocate())) return
    try {
      const { coords } = await locate()
      // Without a longitude no address is looked up, and `takePlace` gets an undefined one.
      const { data } = coords.longitude ? await GetAddress(coords) : {}
      // An unsent check-in keeps its place, unless the user asks for the position again.
      if (isAsked || !form.isUnsent)
        takePlace({ coords, formatted_address: data?.regeocode?.formatted_address })
    } catch (error) {
      // Only a failed positioning becomes a message; other errors reach the caller of `getPlace`.
      if (!(error instanceof PositionFailure)) throw error
      await alert(`获取位置信息失败错误码code:${error.code}`)
    }
  }

  async function getPlace({ isAsked = false } = {}): Promise<void> {
    if (!view.inApp || isLocating.value) return
    isLocating.value = true
    // Cleared on failure too, or the check above would block every later search.
    await findPlace(isAsked).finally(() => (isLocating.value = false))
  }

  return { isLocating, getPlace }
}
