/*
 * Checks that commas inside a remark survive, and that a text without a comma leaves the date
 * empty.
 */
import { expect, test } from 'vitest'
import { readDeposData } from './useDepositForm.ts'

test.each([
  ['第一批,加急,2026-03-09', { remark: '第一批,加急', date: '2026-03-09' }],
  ['第一批,加急,', { remark: '第一批,加急', date: '' }],
  ['', { remark: '', date: '' }],
])('"%s" is taken apart at its last comma', (text, kept) => {
  expect(readDeposData(text)).toEqual(kept)
})
