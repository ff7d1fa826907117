/*
 * Checks the review form from a filled record to the request: which gap is reported first, how
 * long a phone number must be, and how a picked region and a later position combine.
 */
import { expect, test } from 'vitest'
import { positionChange, regionChange } from '@/shared/customers/place.ts'
import { auditInfo, formOf, refusalOf, type AuditForm } from './auditForm.ts'

const complete: AuditForm = formOf({
  CustomerName: '若溪布艺工作室',
  LinkmanName: '林若溪',
  LinkmanPhone: '13800000009',
  BusinessLicense: '92310101MA14GVH7L',
  PropertyIdStr: '5503',
  ShopTypeIdStr: '5514',
  MainProductIdStr: '5521',
  Province: '310000',
  ProvinceValue: '上海市',
  Address: '南京东路299号',
})

// Each row lays its change over the complete form. The second empties two fields and expects the
// prompt of the earlier one; 12 digits pass as a phone number, 10 and 4 don't.
test.each<[Partial<AuditForm>, string | undefined]>([
  [{}, undefined],
  [{ CustomerName: ' ', address: '' }, '请输入客户名称'],
  [{ MainProduct: { IdStr: '' } }, '请选择主营产品'],
  [{ regionNames: '' }, '请选择所在地区'],
  [{ LinkmanPhone: '1380000000' }, '手机号格式错误'],
  [{ Phone1: '057188886666' }, undefined],
  [{ Phone1: '0571' }, '手机号格式错误'],
])('%o: %s', (change, refusal) => {
  expect(refusalOf({ ...complete, ...change })).toBe(refusal)
})

test('a region without areas, and a position, say by which names the platform finds the region', () => {
  const regions = [
    { id: '442000', value: '广东省' },
    { id: '442100', value: '中山市' },
  ]
  const chosen = { ...complete, ...regionChange(regions) }
  expect(chosen).toMatchObject({ regionNames: '广东省 中山市 ', Location: '广东省,中山市,', areaValue: '0' })

  // Without an address component the position adds coordinates and leaves the region's `Location`
  // alone.
  const coords = { longitude: 120.2, latitude: 30.2 }
  expect({ ...chosen, ...positionChange({ coords }) }).toMatchObject({
    Latitude: 30.2,
    Location: chosen.Location,
  })
  const addressComponent = { province: '浙江省', city: '杭州市', district: '上城区' }
  const located = {
    ...chosen,
    ...positionChange({ coords, addressComponent, formatted_address: '富春路298号' }),
  }
  // The position's address replaces `Location`, yet `privce` still holds the id of the region
  // chosen before.
  const rest = { customerId: 'C2003', manufacturersId: '1001', ImgList: '1,2' }
  expect(auditInfo(located, rest)).toMatchObject({
    ...rest,
    PropertyId: '5503',
    privce: '442000',
    address: '富春路298号',
    Location: '浙江省,杭州市,上城区',
  })
})
