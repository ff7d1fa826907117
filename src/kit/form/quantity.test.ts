/*
 * Checks the cleaning of a text while it is typed, and the reading of a finished one, which is
 * cleaned the same way before its limits apply.
 */
import { expect, test } from 'vitest'
import { quantityText, readQuantity } from './quantity.ts'

test.each([
  ['3.14159', true, '3.14'],
  ['￥ 1,500.00', true, '1500.00'],
  ['1，500', true, '1500'],
  ['¥1,500.00', false, '1500.'],
  ['12ab34x', true, '12'],
  ['12.', true, '12.'],
  ['1.234', true, '1.23'],
  ['1..2', true, '1.'],
  ['.5', true, ''],
  ['-3', true, ''],
  ['12ab34x', false, '1234'],
  ['7.', false, '7.'],
  ['2.5', false, '2.'],
  ['.5', false, ''],
  ['', false, ''],
])('"%s" (decimals: %s) becomes "%s"', (text, decimals, fitting) => {
  expect(quantityText(text, decimals)).toBe(fitting)
})

test('a finished quantity keeps its limits', () => {
  expect(readQuantity('12.', { decimals: true })).toBe(12)
  // The text is cut to "2." first, so the 5 can't round it up.
  expect(readQuantity('2.5', {})).toBe(2)
  expect(readQuantity('0', { min: 5 })).toBe(5)
  expect(readQuantity('900', { max: 99 })).toBe(99)
  // An empty text isn't raised to the default minimum of 0.
  expect(readQuantity('', {})).toBeUndefined()
})
