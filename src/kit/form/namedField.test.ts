/*
 * Checks which label a message is matched to, by the longest run of characters they share.
 */
import { expect, test } from 'vitest'
import { namedField } from './namedField.ts'

const labels = [
  '客户名称',
  '客户姓名',
  '手机号码',
  '所在地区',
  '详细地址',
  '所属区域',
  '登录密码',
  '其他联系方式1',
]

test.each([
  ['*客户姓名不能为空', '客户姓名'],
  ['请选择所属区域', '所属区域'],
  ['手机格式不正确', '手机号码'],
  ['密码长度在6到20位之间', '登录密码'],
  ['网络异常', undefined],
])('%s: %s', (text, label) => {
  // Without a match the index is -1, which reads undefined.
  expect(labels[namedField(text, labels)]).toBe(label)
})
