import { expect, test } from 'vitest'
import { readToupData, writeToupData } from './transferForm.ts'

test.each([
  [
    '6201,第一批,加急,2026-03-09,100.00',
    { BankAccountId: '6201', remark: '第一批,加急', date: '2026-03-09' },
  ],
  ['6201,,,100.00', { BankAccountId: '6201', remark: '', date: '' }],
])('"%s" is a form', (text, form) => {
  expect(readToupData(text)).toEqual(form)
  expect(writeToupData(form, '100.00')).toBe(text)
})

test('nothing kept is an empty form', () => {
  expect(readToupData('')).toEqual({ BankAccountId: '', remark: '', date: '' })
})
