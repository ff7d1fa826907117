import { phoneSystem } from '@/phone/device/app.ts'
import { isLocationOn, tellWhereToAllow, requestAndroidPermission } from '@/phone/device/permissions.ts'
import { locate, PositionFailure, positionRefused, type Position } from '@/phone/device/position.ts'
import { alert, confirm, toast } from '@/phone/dialogs.ts'
import { waiting } from '@/phone/waiting.ts'
import { GetAddressM, type AddressComponent } from '@/platform/QorvWebService.ts'
import { storage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** Where the phone is; the address is missing when none was found. */
export interface LocatedPosition extends Position {
  addressComponent?: AddressComponent
  formatted_address?: string
}

type Located = (position: LocatedPosition) => void

export interface MapPermission {
  /** Why the page needs it, in words for the user. */
  title: string
  /** Runs when there is no position. */
  callback?: () => void
  translatePoint?: Located
}

const nothing = () => {}

export function usePosition() {
  const { view, session } = usePage()

  /** Locates the phone once the user agrees. A grant is remembered. */
  async function getPermissionMap({
    title,
    callback = nothing,
    translatePoint = nothing,
  }: MapPermission): Promise<void> {
    if (!view.inApp) return callback()
    const go = () => getCurrentPositionUtil(callback, translatePoint)
    if (phoneSystem() === 'ios' || storage.get('permissionMap') === 'set') return go()
    if (!(await confirm(title, { cancel: '不同意', confirm: '同意' }))) return callback()

    if (!(await isLocationOn())) {
      storage.empty('permissionMap')
      await alert('位置服务未开启')
      return callback()
    }
    const answer = await requestAndroidPermission('android.permission.ACCESS_FINE_LOCATION')
    if (answer === 1) {
      storage.set('permissionMap', 'set')
      return go()
    }
    storage.empty('permissionMap')
    const refusal = answer === 0 ? '拒绝本次申请的权限，' : '位置服务未开启'
    const toSettings = await confirm(refusal, { confirm: '去设置' })
    if (toSettings) await tellWhereToAllow()
    // Who goes to open a permission that was refused for good comes back and tries again.
    if (answer === 0 || !toSettings) callback()
  }

  async function getCurrentPositionUtil(
    callback: () => void = nothing,
    translatePoint: Located = nothing,
  ): Promise<void> {
    if (!view.inApp) return
    const close = waiting.open('正在定位')
    try {
      const position = await locate()
      await findAddress(position, translatePoint)
    } catch (error) {
      if (!(error instanceof PositionFailure)) throw error
      if (error.code !== positionRefused) toast(`获取位置信息失败错误码code:${error.code}`)
      storage.empty('permissionMap')
      callback()
    } finally {
      close()
    }
  }

  /** Hands the position on with its address, or without one when none is found. */
  async function findAddress(position: Position, translatePoint: Located): Promise<void> {
    const { longitude, latitude } = position.coords
    const { data } = await GetAddressM({ longitude, latitude, manuId: session.ParentmanufacturersId ?? '' })
    const { addressComponent, formatted_address } = data?.regeocode ?? {}
    translatePoint(data?.regeocode ? { ...position, addressComponent, formatted_address } : position)
  }

  return { getPermissionMap, getCurrentPositionUtil, findAddress }
}
