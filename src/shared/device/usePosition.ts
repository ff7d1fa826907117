/*
 * Finds the phone's position in the app, with an address where the platform has one. iOS or a
 * remembered grant skips the questions; otherwise the user's consent, the location service and the
 * Android permission are checked in that order, and the first no ends it. A failure to locate
 * forgets the grant, so the next call on Android asks again.
 */
import { phoneSystem } from '@/phone/device/app.ts'
import { isLocationOn, tellWhereToAllow, requestAndroidPermission } from '@/phone/device/permissions.ts'
import {
  locate as locatePhone,
  PositionFailure,
  positionRefused,
  type Position,
} from '@/phone/device/position.ts'
import { alert, confirm, toast } from '@/phone/dialogs.ts'
import { waiting } from '@/phone/waiting.ts'
import { GetAddressM, type AddressComponent } from '@/platform/region.ts'
import { storage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** Where the phone is; the address is missing when none was found. */
export interface LocatedPosition extends Position {
  addressComponent?: AddressComponent
  formatted_address?: string
}

/**
 * Finds out where the phone is, once its user agrees. A grant is remembered.
 *
 *     const locate = usePosition()
 *     const place = await locate('将获取您的位置信息，以便…')
 */
export function usePosition() {
  const { view, session } = usePage()

  /** Undefined where nobody could say, or the user doesn't want it; why has been said. */
  return async function locate(reason: string): Promise<LocatedPosition | undefined> {
    if (!view.inApp) return undefined
    const isGranted = phoneSystem() === 'ios' || storage.get('permissionMap') === 'set'
    if (!isGranted && !(await isAllowed(reason))) return undefined
    return waiting.until(findPosition(), '正在定位')
  }

  async function findPosition(): Promise<LocatedPosition | undefined> {
    try {
      const position = await locatePhone()
      const { longitude, latitude } = position.coords
      const manuId = session.ParentmanufacturersId ?? ''
      const { data } = await GetAddressM({ longitude, latitude, manuId })
      const { addressComponent, formatted_address } = data?.regeocode ?? {}
      // Without a regeocode the bare position is still an answer, so callers must expect the
      // address fields to be missing.
      return data?.regeocode ? { ...position, addressComponent, formatted_address } : position
    } catch (error) {
      // Only failures of positioning end as undefined; other errors go on to the caller.
      if (!(error instanceof PositionFailure)) throw error
      if (error.code !== positionRefused) toast(`获取位置信息失败错误码code:${error.code}`)
      storage.empty('permissionMap')
      return undefined
    }
  }
}

async function isAllowed(reason: string): Promise<boolean> {
  if (!(await confirm(reason, { cancel: '不同意', confirm: '同意' }))) return false
  // Comes before the system's question, since a permission gives no position while the location
  // service is off.
  if (!(await isLocationOn())) {
    storage.empty('permissionMap')
    await alert('位置服务未开启')
    return false
  }
  const answer = await requestAndroidPermission('android.permission.ACCESS_FINE_LOCATION')
  if (answer === 1) {
    storage.set('permissionMap', 'set')
    return true
  }
  storage.empty('permissionMap')
  // Answer 0 is worded as a refusal of this request, and other answers as a service that isn't on.
  // Both lead to the offer of the settings.
  const refusal = answer === 0 ? '拒绝本次申请的权限，' : '位置服务未开启'
  if (await confirm(refusal, { confirm: '去设置' })) await tellWhereToAllow()
  return false
}
