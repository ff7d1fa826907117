/*
 * Pins down the pure address functions: the comma-joined text that keeps an order's address, the
 * region fields, the checks before saving and the reading of stored addresses. Plain objects go in
 * and results are compared, so no view or platform call takes part.
 */
import { describe, expect, it } from 'vitest'
import { formOf, newAddress, refusalOf, regionValue } from './addressForm.ts'
import { formatKept, readKept } from './orderAddress.ts'

describe('the address kept for an order', () => {
  it('may hold commas', () => {
    const address = {
      addssId: '7',
      ConsigneeText: '周敏',
      phoneText: '13900000021',
      AdressText: '杭州市滨江区,3幢,1层',
    }
    // `readKept` takes three pieces off the front and joins the rest again, so the two commas in
    // the street survive.
    expect(readKept(formatKept(address))).toEqual(address)
    expect(readKept(undefined)).toBeUndefined()
    expect(readKept('')).toBeUndefined()
  })
})

describe('the form of an address', () => {
  it('keeps a city without areas', () => {
    const [province, city] = [
      { id: '440000', value: '广东省' },
      { id: '441900', value: '东莞市' },
    ]
    // The missing area leaves an empty name, hence the trailing space, and the id "0".
    expect(regionValue([province, city])).toEqual({
      PcaNames: '广东省 东莞市 ',
      PcaIds: '440000 441900 0',
    })
  })

  it('says what is missing, from the top', () => {
    const form = {
      ...newAddress(),
      Consignee: '周敏',
      Phone: '13900000021',
      PcaIds: '330000 330100 330102',
      Address: '1号',
    }
    expect(refusalOf(form)).toBeUndefined()
    for (const [change, refusal] of [
      [{ Consignee: ' ' }, '请输入收货人'],
      [{ Phone: '' }, '请输入手机号'],
      [{ Phone: '1390000002' }, '手机格式不正确！'],
      [{ PcaIds: '' }, '请选择收货地址'],
      [{ Address: ' ' }, '请输入详细地址'],
    ] as const) {
      expect(refusalOf({ ...form, ...change })).toBe(refusal)
    }
    // This number passes only because it equals the stored one, which skips the mobile check.
    const landline = { ...form, Phone: '0571-55502002' }
    expect(refusalOf({ ...landline, Address: '2号' }, landline)).toBeUndefined()
  })

  it('asks for the region again where an old address has no codes', () => {
    const old = {
      IdStr: '1',
      Consignee: '周敏',
      Phone: '1',
      Pca: '浙江省杭州市',
      Address: '1号',
      IsDefault: 1,
      IsCanEdit: true,
    }
    expect(formOf(old)).toMatchObject({ PcaNames: '', PcaIds: '', Address: '1号', IsDefault: true })
  })
})
