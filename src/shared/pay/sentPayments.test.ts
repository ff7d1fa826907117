import { expect, test } from 'vitest'
import { fateOf } from './sentPayments.ts'

const sent = { due: 100, money: '60.00', at: 1_000_000 }

test.each([
  ['its money is there', 40, 5_000, 'paid'],
  ['only other money is there', 70, 60_000, 'unpaid'],
  ['it may still be on its way', 100, 5_000, 'open'],
  ['no answer can come any more', 100, 60_000, 'unpaid'],
  ['the clock was set back', 100, -5_000, 'unpaid'],
  ['nobody can say what is left to pay', undefined, 60_000, 'unknown'],
])('%s', (_case, due, later, fate) => {
  expect(fateOf(sent, due, sent.at + later)).toBe(fate)
})

test('money that another app was asked for is never said to be untouched', () => {
  expect(fateOf({ ...sent, orderinfo: '{}' }, 100, sent.at + 60_000)).toBe('unbooked')
})
