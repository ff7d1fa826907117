/*
 * Checks how typed or pasted phone numbers are cut, depending on the text that stood there before.
 */
import { expect, test } from 'vitest'
import { typedOver } from './typedOver.ts'

test.each([
  ['as it is stored', '0571-55502001', '0571-55502001', '0571-55502001'],
  ['its own signs', '0571-55502001', '0571-55502002', '0571-55502002'],
  ['no longer than it was', '0571-55502001', '0571-555020012', '0571-55502001'],
  ['one that is deleted', '138000/139', '', ''],
  ['pasted with blanks', '', '138 0000 0001', '13800000001'],
  ['pasted with its country', '1380', '\u202d+86 138-0000-0001\u202c', '13800000001'],
  ['pasted over one that is stored with blanks', '138 0000 0001', '139 0000 0001', '13900000001'],
  ['nothing more when it is full', '13800000001', '138900000001', '13800000001'],
  ['pasted too long', '', '138000000011', '13800000001'],
])('a phone number: %s', (_, former, typed, taken) => {
  // The limit is 11, but a stored text of 13 characters may become another of 13; at 14 the former
  // text stays.
  expect(typedOver(former, typed, { mobile: true })).toBe(taken)
})
