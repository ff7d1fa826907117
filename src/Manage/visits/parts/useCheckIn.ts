import { shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { usePosition, type LocatedPosition } from '@/shared/device/usePosition.ts'
import type { VisitInput } from './visit.ts'

const title = '获取当前准确定位，用于品牌方商务拜访，是否同意我们获取位置信息'

/** Where a visit is made. `visit` is asked for when the position is there: the form may have changed. */
export function useCheckIn(visit: () => VisitInput) {
  const { getPermissionMap } = usePosition()
  /** A new request may start. */
  const isGetMap = shallowRef(true)

  function takePlace({ coords, formatted_address }: LocatedPosition): void {
    if (!coords) return toast('获取地址失败.')
    const { longitude, latitude } = coords
    const input = visit()
    input.Longitude = String(longitude || '')
    input.Latitude = String(latitude || '')
    input.IsClock = true
    if (!longitude) return toast('获取地址失败')
    if (formatted_address) input.taskAddress = formatted_address
  }

  async function getMyMapAddress(): Promise<void> {
    if (!isGetMap.value) return
    isGetMap.value = false
    // After a refusal one can try again as well.
    await getPermissionMap({ title, translatePoint: takePlace })
    isGetMap.value = true
  }

  return { isGetMap, getMyMapAddress, takePlace }
}
