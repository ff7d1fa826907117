/*
 * Runs each check over texts it must accept and texts it must refuse.
 */
import { expect, test } from 'vitest'
import { checkMoney, checkMobile, checkNum } from './checks.ts'

test.each([
  [
    checkMobile,
    ['13800000001', '10000000000'],
    ['138000000012', '1380000000', '23800000001', '138 0000001', '13800000001\n'],
  ],
  [checkNum, ['1', '10'], ['', '0', '07', '1.5', '-3']],
  [checkMoney, ['0', '0.5', '12345678.99'], ['', '00', '05', '123456789', '3.', '1.234', '-1', '.5']],
])('%o takes what it should and nothing else', (check, good, bad) => {
  // Comparing the failing texts with an empty list lets a failure show which ones they are.
  expect(good.filter((text) => !check(text))).toEqual([])
  expect(bad.filter(check)).toEqual([])
})
