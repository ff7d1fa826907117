/*
 * Checks what is concluded about a payment that was sent, and how its note lives in storage. The
 * first tests pass fixed sums and times to `fateOf` and `outcomeOf`; the later ones keep, tell,
 * book and remove notes under a faked clock. Those share customer 'c' and order 'o', so a
 * 'platform' note left behind would make the next `keepSentPayment` return undefined.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { SentPayment } from '@/kit/session/storage.ts'
import {
  fateOf,
  findSentPayment,
  forgetBooked,
  forgetSentPayment,
  keepBooked,
  keepSentPayment,
  outcomeOf,
  settleBooked,
  tellOnce,
} from './sentPayments.ts'

// Notes are told apart by their `at`, so the time may change only where a test sets it.
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/**
 * 100 was paid before and 60 is sent, so the money counts as arrived once `paid` reaches 160; 130
 * must come from elsewhere.
 */
const sent: SentPayment = { by: 'platform', paid: 100, money: '60.00', at: 1_000_000 }

// 5 s counts as within `maxRequestTime` and 60 s as past it. A negative time fails `now >=
// sent.at`, so it can't keep the payment open.
test.each([
  ['its money is there', { due: 40, paid: 160 }, 5_000, 'paid'],
  ['its money is there, and the order has got dearer', { due: 200, paid: 160 }, 5_000, 'paid'],
  ['only other money is there', { due: 70, paid: 130 }, 60_000, 'unpaid'],
  ['the order has got cheaper', { due: 40, paid: 100 }, 60_000, 'unpaid'],
  ['it may still be on its way', { due: 100, paid: 100 }, 5_000, 'open'],
  ['no answer can come any more', { due: 100, paid: 100 }, 60_000, 'unpaid'],
  ['the clock was set back', { due: 100, paid: 100 }, -5_000, 'unpaid'],
  ['nobody can say what is paid', {}, 60_000, 'unknown'],
])('%s', (_case, figures, later, fate) => {
  expect(fateOf(sent, figures, sent.at + later)).toBe(fate)
})

test('money that another app was asked for is never said to be untouched', () => {
  // The same figures and delay give 'unpaid' for a payment by the platform; `by` alone makes the
  // difference.
  const byApp: SentPayment = { ...sent, by: 'client', orderinfo: '{}' }
  expect(fateOf(byApp, { due: 100, paid: 100 }, sent.at + 60_000)).toBe('unbooked')
})

const atProvider: SentPayment = { by: 'provider', paymentId: 'p', paid: 100, money: '60.00', at: 1_000_000 }
/**
 * Exactly as long as `bookingTime`, which is compared with `<`: at this moment the provider's word
 * no longer counts.
 */
const hour = 3_600_000

// With 60 sent, a due of 100 leaves 40 and stays 'open', while a due of 60 leaves 0 and is 'paid'.
// Neither is settled, as the platform has yet to book the money.
test.each([
  ['paid, and booked', { due: 40, paid: 160 }, true, 5_000, { fate: 'paid', due: 40, isSettled: true }],
  ['paid, not booked yet', { due: 100, paid: 100 }, true, 5_000, { fate: 'open', due: 40 }],
  ['the whole rest is paid, not booked yet', { due: 60, paid: 100 }, true, 5_000, { fate: 'paid', due: 0 }],
  ['paid, and never booked', { due: 100, paid: 100 }, true, hour, { fate: 'unbooked', due: 100 }],
  ['paid, and nobody knows what is due', { paid: 100 }, true, 5_000, { fate: 'paid' }],
  ['given up', { due: 100, paid: 100 }, false, 5_000, { fate: 'unbooked', due: 100, isGivenUp: true }],
  ['no answer of its provider', { due: 100, paid: 100 }, undefined, 5_000, { fate: 'unbooked', due: 100 }],
  [
    'paid for a void order',
    { due: 0, paid: 160, isVoid: true },
    true,
    5_000,
    { fate: 'void', isSettled: true },
  ],
])('a business payment: %s', (_case, figures, isPaid, later, outcome) => {
  // Both flags are expected to be false unless a row says otherwise. A row without `due` leaves it
  // unchecked.
  expect(outcomeOf(atProvider, figures, isPaid, atProvider.at + later)).toMatchObject({
    isGivenUp: false,
    isSettled: false,
    ...outcome,
  })
})

test('a late word about one payment leaves the note of the next alone', () => {
  const keep = (at: number) => {
    vi.setSystemTime(at)
    return keepSentPayment('c', 'o', { by: 'client', orderinfo: '{}', money: '60.00' })!
  }
  // The second call moves the first note to 'o/1000' and puts its own under 'o', so forgetting
  // `first` there finds another `at` and removes nothing.
  const [first, second] = [keep(1000), keep(2000)]
  tellOnce('c', 'o', second)
  expect(forgetSentPayment('c', 'o', first)).toBe(false)
  expect(findSentPayment('c', 'o')).toMatchObject({ at: 2000, isTold: true })
  expect(forgetSentPayment('c', 'o', second)).toBe(true)
  expect(findSentPayment('c', 'o')).toBeUndefined()
})

test('the page of a result removes the note of a booked payment, not that of the next one', () => {
  const keep = () => keepSentPayment('c', 'o', { by: 'platform', money: '60.00', paid: 0 })!
  const booked = keep()
  keepBooked('c', 'o', booked)
  // The order's figures may be late.
  expect(fateOf(findSentPayment('c', 'o')!, { due: 100, paid: 0 })).toBe('paid')
  forgetBooked('c', 'o')
  expect(findSentPayment('c', 'o')).toBeUndefined()
  // The clock stands still, so this note has the same `at` as the booked one. Only the absence of
  // `isBooked` keeps `forgetBooked` from removing it.
  const next = keep()
  forgetBooked('c', 'o')
  expect(findSentPayment('c', 'o')).toEqual(next)
  forgetSentPayment('c', 'o', next)
})

test('money of a former part that is booked is not taken for the last payment', () => {
  vi.setSystemTime(1000)
  const part = keepSentPayment('c', 'o', { by: 'client', orderinfo: '{}', money: '400.00', paid: 0 })!
  vi.setSystemTime(2000)
  keepSentPayment('c', 'o', { by: 'provider', paymentId: 'p', money: '300.00', paid: 0 })
  // Raises the last note's `paid` from 0 to 400, so that payment counts as booked only from 700
  // on. Without this, 400 would exceed its own 300 and it would pass for paid. Now 700 less 300
  // leaves 400 due.
  settleBooked('c', 'o/1000', part)
  const last = findSentPayment('c', 'o')!
  expect(outcomeOf(last, { due: 700, paid: 400 }, true)).toMatchObject({ fate: 'open', due: 400 })
})

test('notes of former versions say who knows of the money', async () => {
  const former = {
    'c/deposit': { money: '1.00', at: 1, payId: '7' },
    'c/alipay': { money: '1.00', at: 1, orderinfo: '{}' },
    'c/wechat': { money: '1.00', at: 1, orderinfo: '' },
    'c/business': { money: '1.00', at: 1, orderinfo: '', paymentId: 'p' },
    'c/memberCard': { money: '1.00', at: 1, orderinfo: '8' },
  }
  // Notes are renamed while the module loads, so it has to load afresh, after storage has been
  // filled.
  vi.resetModules()
  const { storage } = await import('@/kit/session/storage.ts')
  storage.set('sentPayments', former as never)
  await import('./sentPayments.ts')
  // An empty `orderinfo` means 'app', a missing one 'platform', and `paymentId` goes before both.
  // `toEqual` ignores keys that are undefined, such as `isTold`.
  expect(storage.get('sentPayments')).toEqual({
    'c/deposit': { money: '1.00', at: 1, by: 'platform', payId: '7' },
    'c/alipay': { money: '1.00', at: 1, by: 'client', orderinfo: '{}' },
    'c/wechat': { money: '1.00', at: 1, by: 'app' },
    'c/business': { money: '1.00', at: 1, by: 'provider', paymentId: 'p' },
    'c/memberCard': { money: '1.00', at: 1, by: 'card', paymentNo: '8' },
  })
})
