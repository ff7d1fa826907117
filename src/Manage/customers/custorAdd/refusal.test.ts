/*
 * Checks the rules for saving a new customer against a table. Each row alters a complete form or
 * the usual needs, and names the refusal expected, or undefined. Rows with two faults pin the
 * order of the rules: an empty name is reported before an empty phone number, and an empty level
 * before a phone number that is too short.
 */
import { expect, test } from 'vitest'
import { newCustomerForm, type CustomerForm } from '../form/customerForm.ts'
import { newCustomerRefusal, type Needs } from './refusal.ts'

const complete: CustomerForm = {
  ...newCustomerForm({
    IsCustomerPemba: false,
    IsCustomerMultipleStaff: false,
    ParentmanufacturersId: '1001',
  }),
  cusotmerName: '嘉禾窗帘城',
  linkManName: '王建国',
  linkManPhone: '13900001234',
  level: { IdStr: '7303', Name: '普通客户' },
  Account: 'jiahe',
  pwd: '123456',
}
const usual: Needs = { firm: false, level: true, account: true, address: false }

// The password "12345" is one character below the minimum of six. With `account: false` neither it
// nor the empty account name is looked at.
test.each<[Partial<CustomerForm>, Partial<Needs>, string | undefined]>([
  [{}, {}, undefined],
  [{ cusotmerName: ' ', linkManPhone: '' }, {}, '*客户名称不能为空'],
  [{ level: { IdStr: '' }, linkManPhone: '139' }, {}, '*客户级别不能为空'],
  [{ level: { IdStr: '' } }, { level: false }, undefined],
  [{}, { firm: true }, '*营业执照编号不能为空'],
  [{ pwd: '12345' }, {}, '密码长度在6到20位之间'],
  [{ Account: '', pwd: '12345' }, { account: false }, undefined],
  [{ linkManPhone: '1390000123' }, {}, '手机格式不正确'],
  [{}, { address: true }, '所在地区不能为空'],
  // A city without areas.
  [{ privce: '440000', city: '442000', areaValue: '0' }, { address: true }, '详细地址不能为空'],
  [{ privce: '440000', city: '442000', areaValue: '0', address: '中山路1号' }, { address: true }, undefined],
])('%o with %o: %s', (change, needs, refusal) => {
  expect(newCustomerRefusal({ ...complete, ...change }, { ...usual, ...needs })).toBe(refusal)
})
