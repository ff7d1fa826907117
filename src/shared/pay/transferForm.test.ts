/*
 * Checks that the comma-joined texts of a transfer and of a top-up read back into the form they
 * came from. Both readers take the account from the front and the date from the end, so commas in
 * the remark survive.
 */
import { expect, test } from 'vitest'
import { readToupData, readTranData, writeToupData, writeTranData } from './transferForm.ts'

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

test.each([
  ['6201,第一批,加急,2026-03-09', { BankAccountId: '6201', remark: '第一批,加急', date: '2026-03-09' }],
  ['6201,,', { BankAccountId: '6201', remark: '', date: '' }],
  ['', { BankAccountId: '', remark: '', date: '' }],
])('"%s" is what was filled in for a transfer', (text, form) => {
  expect(readTranData(text)).toEqual(form)
  // Only the form is compared, not the text: "" is written back as ",,", which reads as the same
  // empty form.
  expect(readTranData(writeTranData(form))).toEqual(form)
})

test('of a moment only its day is kept, and the year 1 is none', () => {
  expect(readTranData('1,,2024-03-05 10:00').date).toBe('2024-03-05')
  expect(readTranData('1,,0001-01-01T00:00:00').date).toBe('')
})

// Splitting "" leaves one empty account and nothing after it, so the date falls back to "".
test('nothing kept is an empty form', () => {
  expect(readToupData('')).toEqual({ BankAccountId: '', remark: '', date: '' })
})
