/*
 * Checks that a customer record survives the way into the form and back into a save request, and
 * that a located place is matched to regions and addresses. The first tests run `customerFormOf`
 * or `newCustomerForm` and pass the result to `customerSave`, all with one shared session that
 * allows several salesmen. The later ones test the place helpers with a small region tree and a
 * made-up position.
 */
import { expect, test } from 'vitest'
import type { Region } from '@/kit/session/storage.ts'
import { customerFormOf, customerSave, newCustomerForm } from './customerForm.ts'
import { coordinatesFor, findRegions, positionChange } from '@/shared/customers/place.ts'

const session = {
  dbkey: 'anhe',
  ParentmanufacturersId: '1001',
  manufacturersId: '1001',
  SystemUserId: '3003',
  IsCustomerMultipleStaff: true,
  IsCustomerPemba: false,
}

test('a known customer is sent back as it was stored', () => {
  const form = customerFormOf(
    {
      CustomerName: '晓芸家居生活馆',
      Province: '330000',
      ProvinceValue: '浙江省',
      Fax: '0571-55502002',
      SignedBeginTime: '2025-03-01 00:00:00',
      SignedEndTime: '1753-01-01 00:00:00',
      StaffId: '3003',
      StaffName: '许佳',
      MulStaffIdList: ['3003', '5002'],
      MulStaffNameList: ['许佳', '吴敏'],
      LableList: [{ Lable: '重点客户', LableIdStr: '7401' }],
    },
    session,
  )
  // The begin date loses its time, and the date of 1753 becomes empty. The missing deliverer is
  // still sent as "", because only a new customer leaves empty choices out.
  expect(customerSave(form, session, { customerId: 'C2001' })).toMatchObject({
    customerId: 'C2001',
    privce: '330000',
    // Empty, since no place was chosen or located in this form.
    Location: '',
    fax: '0571-55502002',
    signStarDate: '2025-03-01',
    signendDate: '',
    staffId: '3003',
    mulStaffIds: '3003,5002',
    IsExclusive: false,
    LableIds: '7401',
    StaffDeliveryId: '',
    pwd: '',
    BirthDay: '',
  })
})

test('a salesman who was recorded when there could be only one stays', () => {
  const form = customerFormOf({ StaffId: '3003', StaffName: '许佳' }, session)
  expect(form.salesmen.names).toBe('许佳')
  // The record has no `MulStaffIdList`, so `withUsual` makes 3003 the only member and both fields
  // name him.
  expect(customerSave(form, session, { customerId: 'C2001' })).toMatchObject({
    staffId: '3003',
    mulStaffIds: '3003',
  })
})

test('a new customer leaves out what was never chosen', () => {
  // The round trip through JSON drops keys whose value is undefined. Without it `toHaveProperty`
  // would still find them.
  const sent = JSON.parse(
    JSON.stringify(customerSave(newCustomerForm(session), session, { imgCusId: 'a1' })),
  ) as object
  expect(sent).toMatchObject({ customerId: '', imgCusId: 'a1', isCoo: false, IsMult: false })
  for (const name of ['attributionAreaId', 'StaffDeliveryId', 'BirthDay', 'BusinessLicense', 'ImgList'])
    expect(sent).not.toHaveProperty(name)
})

const region = (id: string, value: string, childs?: Region[]): Region => ({ id, value, childs })
/**
 * The tree holds the awkward cases: one district name under two cities, a city without districts,
 * and a province whose city has the same name.
 */
const tree = [
  region('320000', '江苏省', [
    region('320100', '南京市', [region('320106', '鼓楼区')]),
    region('320300', '徐州市', [region('320302', '鼓楼区')]),
  ]),
  region('440000', '广东省', [region('442000', '中山市', [])]),
  region('110000', '北京市', [region('110100', '北京市', [region('110101', '东城区')])]),
]

test.each([
  // Both cities have an area of this name.
  [{ province: '江苏省', city: '南京市', district: '鼓楼区' }, '320000,320100,320106'],
  [{ province: '广东省', city: '中山市', district: '' }, '440000,442000'],
  [{ province: '北京市', city: '', district: '东城区' }, '110000,110100,110101'],
  [{ province: '江苏省', city: '南京市', district: '江北区' }, undefined],
])('%o is %s', (named, ids) => {
  // If no path is found, the optional chain skips `join` too, so the result is undefined and not
  // an empty string.
  expect(
    findRegions(tree, named)
      ?.map(({ id }) => id)
      .join(),
  ).toBe(ids)
})

test.each([
  ['富春路298号', true],
  ['浙江省杭州市上城区富春路300号', true],
  ['', true],
  ['浙江省杭州市上城区文三路298号', false],
])('the place that was found holds for "%s": %s', (address, isThere) => {
  const coords = { longitude: 120.2, latitude: 30.2 }
  const formatted_address = '浙江省杭州市上城区富春路298号'
  const addressComponent = { province: '浙江省', city: '杭州市', district: '上城区' }
  const { found } = positionChange({ coords, formatted_address, addressComponent })
  const held = { Longitude: 120.2, Latitude: 30.2 }
  // The same road with another house number keeps the coordinates, and so does an empty address;
  // another road clears both to "".
  expect(coordinatesFor(address, found!)).toEqual(isThere ? held : { Longitude: '', Latitude: '' })
  // If the map service knows no address there, the coordinates hold for any address.
  expect(coordinatesFor(address, positionChange({ coords }).found!)).toEqual(held)
})
