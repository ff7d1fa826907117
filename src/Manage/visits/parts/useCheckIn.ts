/*
 * Asks the phone for its position and writes it into the current visit as text; a position found
 * elsewhere can go in through the same step.
 */
import { shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { usePosition, type LocatedPosition } from '@/shared/device/usePosition.ts'
import type { VisitInput } from './visit.ts'

const reason = '获取当前准确定位，用于品牌方商务拜访，是否同意我们获取位置信息'

/** Puts the phone's position into a visit. `visit` is a function, since the form may have changed meanwhile. */
export function useCheckIn(visit: () => VisitInput) {
  const locatePhone = usePosition()
  const isLocating = shallowRef(false)

  function takePlace({ coords, formatted_address }: LocatedPosition): void {
    const { longitude, latitude } = coords
    const input = visit()
    // A missing or zero coordinate becomes "", not "undefined" or "0".
    input.Longitude = String(longitude || '')
    input.Latitude = String(latitude || '')
    input.IsClock = true
    if (!longitude) return toast('获取地址失败')
    if (formatted_address) input.taskAddress = formatted_address
  }

  async function locate(): Promise<void> {
    // A second call while one is running does nothing; `finally` lifts this lock even when
    // locating fails.
    if (isLocating.value) return
    isLocating.value = true
    const place = await locatePhone(reason).finally(() => (isLocating.value = false))
    if (place) takePlace(place)
  }

  return { isLocating, locate, takePlace }
}
