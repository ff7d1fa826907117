/*
 * Runs refusalOf on one valid application with a single change per row, and compares the exact
 * text of the first refusal.
 */
import { expect, it } from 'vitest'
import { refusalOf } from './distributor.ts'

it('says what an application lacks, in the order of its fields', () => {
  const good = {
    PhoneNumber: '13912345678',
    PhoneCode: '123456',
    Name: '林夏',
    Account: 'linxia',
    ...{ IDCard: '', BirthDay: '', WeChat: '', Email: '', QQ: '', Remark: '' },
  }
  const passwords = { Password: 'summer', again: 'summer' }
  // Rows with two mistakes prove the order: a phone number of ten digits is refused before the
  // empty code.
  for (const [change, refusal] of [
    [{}, undefined],
    [{ Account: '', Password: '', again: '' }, undefined],
    [{ PhoneNumber: '1391234567', PhoneCode: '' }, '手机号码格式不正确'],
    [{ PhoneCode: ' ', Name: '' }, '请输入验证码'],
    [{ Name: ' ' }, '请输入真实姓名'],
    [{ Account: ' ' }, '账号不能为空'],
    [{ Password: '12345' }, '长度必须是6-20位字符'],
    [{ again: 'winter' }, '两次输入的密码不一致'],
    [{ BirthDay: '2999-01-01' }, '出生年月日不能晚于今天'],
  ] as const) {
    // The change is spread over both arguments, so a row can alter the form, the passwords or
    // both.
    expect(refusalOf({ ...good, ...change }, { ...passwords, ...change })).toBe(refusal)
  }
})
