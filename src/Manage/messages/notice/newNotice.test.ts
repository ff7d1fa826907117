/*
 * Checks the order in which `noticeRefusal` looks for gaps, and that one group of recipients is
 * enough.
 */
import { expect, test } from 'vitest'
import { noticeRefusal } from './useNewNotice.ts'

const full = { title: ' ', typeId: '1', content: '放假', sendcustomer: false, sendStaff: true }

// All rows but the last lack two things at once, so each shows which gap is named first.
test.each([
  ['', { ...full, title: '' }, /^新增类型/],
  ['7', { ...full, title: '', typeId: '' }, /^标题/],
  ['7', { ...full, typeId: '', content: '' }, /^类型/],
  ['7', { ...full, content: '', sendStaff: false }, /^内容/],
  ['7', { ...full, sendStaff: false }, /^发送对象/],
])('names the first thing that a notice lacks', (id, form, said) => {
  expect(noticeRefusal(id, form)).toMatch(said)
})

test('a notice for staff alone is complete', () => {
  expect(noticeRefusal('7', full)).toBeUndefined()
})
