import { toast } from '@/phone/dialogs.ts'
import { usePosition, type LocatedPosition } from '@/shared/device/usePosition.ts'
import { useRegions } from '@/shared/region/useRegions.ts'
import { findRegions, positionChange, regionChange, type CustomerPlace } from '@/shared/customers/place.ts'

const reason = '将获取您的位置信息，以便填写详细地址，是否同意我们获取位置信息'

/** Locates the phone, and takes a new customer's region, address and coordinates from there. */
export function useCustomerPlace() {
  const locate = usePosition()
  const { allRegions, getAllRegionList } = useRegions()

  async function changeOf(position: LocatedPosition): Promise<Partial<CustomerPlace>> {
    const change = positionChange(position)
    if (!position.addressComponent) return change
    await getAllRegionList()
    const regions = findRegions(allRegions.value, position.addressComponent)
    if (!regions) toast('自动获取所在地区有误，可前往补充信息中修改')
    // The map service's region names win: they are more exact.
    return { ...(regions && regionChange(regions)), ...change }
  }

  return async (take: (change: Partial<CustomerPlace>) => void): Promise<void> => {
    const found = await locate(reason)
    if (!found) return toast('获取位置失败需手动填写客户地址')
    if (found.coords.longitude) take(await changeOf(found))
    else toast('获取地址失败')
  }
}
