/*
 * Feeds settled replies and scripted lookups to verifyIfLost and compares the outcome, while fake
 * timers skip its pauses between lookups.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Settled } from '@/platform/call.ts'
import { unsure, verifyIfLost } from './lostAnswer.ts'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const refused: Settled = { Result: false, Message: '余额不足' }
const unreadable: Settled = { Result: false, Message: '', failed: 'unreadable' }
/**
 * Has no `failed`, so an unsure outcome falls back to 'unreadable'.
 */
const empty = { Result: false, Message: '', empty: true }

// A refusal is an answer: its `true` is never asked for, and the reply comes back unchanged.
test.each<[Settled, isMade: boolean | undefined, outcome: Partial<Settled>]>([
  [refused, true, refused],
  [empty, true, { Result: true, Message: '' }],
  [unreadable, undefined, { Result: false, Message: unsure }],
  // Without a message from the platform, the user still reads that the result is unsure.
  [unreadable, false, { Result: false, Message: unsure }],
  [empty, false, { Result: false, Message: unsure, failed: 'unreadable' }],
])('%o, and made %s', async (reply, isMade, outcome) => {
  const found = verifyIfLost(Promise.resolve(reply), async () => isMade)
  // Where the lookup says false, a second one follows after 1000 ms; without this step those rows
  // would hang.
  await vi.advanceTimersByTimeAsync(1000)
  expect(await found).toMatchObject(outcome)
})

test('a server that is too slow is looked after for a while', async () => {
  const looks = [false, true]
  const timeout: Settled = { Result: false, Message: '请求超时，请稍后重试', failed: 'timeout' }
  const found = verifyIfLost(Promise.resolve(timeout), async () => looks.shift())
  // Covers just the first pause after a timeout: the second look finds the change, so the 8000 ms
  // one is skipped.
  await vi.advanceTimersByTimeAsync(4000)
  expect(await found).toMatchObject({ Result: true, Message: '' })
})
