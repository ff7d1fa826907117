/*
 * Lets staff edit a stored customer: fills a form from the record, takes over the phone's location
 * on request, and saves the result. `save` runs its checks one after another and stops at the
 * first that fails: whether an address is needed, the form's rules, the photos, the phone number.
 * Only then are the fields sent.
 */
import { computed, proxyRefs } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { SaveCustomerJson } from '@/platform/customerDetail.ts'
import { GetAddress } from '@/platform/region.ts'
import { customerFormOf, customerSave, customerShape } from '../form/customerForm.ts'
import { positionChange } from '@/shared/customers/place.ts'
import { useShopPhotos } from '@/shared/customers/useShopPhotos.ts'
import { usePosition, type LocatedPosition } from '@/shared/device/usePosition.ts'
import { checkMobile } from '@/kit/form/checks.ts'
import { refuse } from '@/kit/form/refuse.ts'
import { useRecordForm } from '@/kit/form/useRecordForm.ts'
import { useNeedsAddress } from '../form/useNeedsAddress.ts'
import { useStaff } from '../form/useStaff.ts'
import { useRegions } from '@/shared/region/useRegions.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { changeRefusal } from './refusal.ts'
import type { CustomerPage } from './useCustomerPage.ts'

/** The customer's data as staff change them. */
export function useCustomerChange({ cid, record, rights }: CustomerPage) {
  const { session } = usePage()
  const staff = useStaff()
  const own = useRecordForm(record, {
    ...customerShape,
    // Without a record the form is built from an empty one, so it has its fields from the start.
    read: (known) => customerFormOf(known ?? {}, session),
    // The stored record has neither: after a lost answer they can't be compared with it.
    unsaid: { Location: true, found: true },
    missing: '没有找到这个客户',
  })
  const { form, hasInput } = own
  // Undefined in other editions, where the steps with `photos?.` are passed over.
  const photos = session.IsCustomerPemba ? useShopPhotos(cid) : undefined

  const { needsAddress, settle } = useNeedsAddress()

  const locatePhone = usePosition()
  async function takePosition({ coords }: LocatedPosition): Promise<void> {
    const { longitude, latitude } = coords
    if (!longitude || !latitude) return toast('获取地址失败.')
    // Set before the address is looked up: the coordinates are kept even if no address comes back,
    // and the check below has something to compare with.
    Object.assign(form.value, positionChange({ coords }))
    const { data } = await GetAddress({ longitude, latitude })
    // Skips the address if the location has changed while it was looked up.
    if (data?.regeocode && form.value.Longitude === longitude && form.value.Latitude === latitude) {
      Object.assign(form.value, positionChange({ coords, ...data.regeocode }))
    }
  }
  async function locate(): Promise<void> {
    const place = await locatePhone('将获取您的位置信息，以便填写详细地址，是否同意我们获取位置信息')
    if (place) await takePosition(place)
  }

  const { allRegions, getAllRegionList } = useRegions()
  /** Old records have no sales area, and may be saved without one. */
  const knowsArea = () => record.value?.AttributionAreaIdStr !== undefined
  const mayChooseArea = () => !rights.isTaken('AreaName')

  /** Saves the customer. False when that failed, and the user has been told why. */
  async function save(): Promise<boolean> {
    if (!(await settle())) {
      toast('网络异常，请稍后重试')
      return false
    }
    const { areaValue } = form.value
    // Only a missing district needs the list of regions, to tell a city that has none from one
    // where the choice was left out. `changeRefusal` accepts a city whose districts aren't known,
    // so without the list a forgotten district would pass.
    if (needsAddress.value && (!areaValue || areaValue === '0')) await getAllRegionList()
    const needs = {
      area: knowsArea() && mayChooseArea(),
      address: needsAddress.value,
      firm: session.IsCustomerPemba,
    }
    const refusal = changeRefusal(form.value, needs, allRegions.value)
    if (refusal) return refuse(refusal)
    // Comes after the form's rules, so a missing field is reported before the photos are
    // collected.
    const shown = await photos?.collect()
    if (shown && 'refusal' in shown) return refuse(shown.refusal)
    if (!checkMobile(form.value.linkManPhone)) return refuse('手机格式不正确')

    return own.save((fields) => {
      const paramJson = customerSave(fields, session, { customerId: cid, ...shown })
      // For a record that came without a sales area, the field is left out instead of being sent
      // empty. An area chosen now is sent, and so is an empty one if the record has the field.
      if (!paramJson.attributionAreaId && !knowsArea()) delete paramJson.attributionAreaId
      return SaveCustomerJson({ paramJson })
    })
  }

  return proxyRefs({
    form,
    hasInput: computed(() => hasInput.value || !!photos?.hasChanges),
    staff,
    photos,
    needsAddress,
    locate,
    save,
  })
}

export type CustomerChange = ReturnType<typeof useCustomerChange>
