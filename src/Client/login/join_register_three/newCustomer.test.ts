/*
 * Checks which refusal a registration gets, and that two different passwords are refused.
 */
import { expect, it } from 'vitest'
import { refusalOfPassword } from '@/kit/login/newPassword.ts'
import { refusalOfNew } from './newCustomer.ts'

it('says what a registration lacks, in the order of its fields', () => {
  const good = { account: 'xiaoyu', password: '123456', customerName: '', linkName: '周小雨' }
  const length = '长度必须是6-20位字符'
  // Each case changes a valid registration. Those with two faults show the order: a blank account
  // hides a bad password, which hides a missing contact.
  for (const [change, refusal] of [
    [{}, undefined],
    [{ account: ' ', password: '' }, '账号不能为空'],
    [{ password: '12345', linkName: '' }, length],
    [{ password: 'x'.repeat(20) }, undefined],
    [{ password: 'x'.repeat(21) }, length],
    [{ linkName: '  ' }, '联系人不能为空'],
  ] as const) {
    expect(refusalOfNew({ ...good, ...change })).toBe(refusal)
  }
  expect(refusalOfPassword('123456', '123457')).toBe('两次输入的密码不一致')
})
