import type { CustomerForm } from '../form/customerForm.ts'
import type { Region } from '@/kit/session/storage.ts'

/** What a customer has to have before a change of theirs can be saved. */
export interface Needs {
  area: boolean
  address: boolean
  /** Whether licence, kind of customer, type of shop and main product are required, as in one firm's edition. */
  firm: boolean
}

const isSet = (code: string) => !!code && code !== '0'

/** Whether the region is complete. A city without areas needs none, nor does one whose areas aren't known. */
function hasRegion({ privce, city, areaValue }: CustomerForm, regions: readonly Region[]): boolean {
  if (!isSet(privce) || !isSet(city)) return false
  if (isSet(areaValue)) return true
  const areas = regions.find(({ id }) => id === privce)?.childs?.find(({ id }) => id === city)?.childs
  return !areas?.length
}

/** Why a changed customer can't be saved; undefined when they can. Photos and phone number are looked at afterwards. */
export function changeRefusal(
  form: CustomerForm,
  needs: Needs,
  regions: readonly Region[],
): string | undefined {
  const rules: [isMissing: boolean, refusal: string][] = [
    [needs.area && !form.area.IdStr, '请选择所属区域'],
    [needs.address && !hasRegion(form, regions), '所在地区不能为空'],
    [needs.address && !form.address, '详细地址不能为空'],
    [needs.firm && !form.BusinessLicense, '请输入营业执照编号'],
    [needs.firm && !form.Property.IdStr, '请选择客户属性'],
    [needs.firm && !form.ShopType.IdStr, '请选择门店类型'],
    [needs.firm && !form.MainProduct.IdStr, '请选择主营产品'],
  ]
  return rules.find(([isMissing]) => isMissing)?.[1]
}
