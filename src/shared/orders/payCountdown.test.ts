// @vitest-environment jsdom
import { effectScope, shallowRef } from 'vue'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { payDeadline, timeLeft, useCountdown } from './payCountdown.ts'

// `payDeadline` and the countdown both read `Date.now()`; with the clock held, 100 seconds end at
// exactly 1_100_000.
beforeEach(() => void vi.useFakeTimers({ now: 1_000_000 }))
afterEach(() => void vi.useRealTimers())

// 90_061 is 86_400 + 3600 + 60 + 1. 59.2 rounds up to 60, which carries into a minute.
test.each([
  [90_061, { days: 1, hours: 1, minutes: 1, seconds: 1 }],
  [59.2, { days: 0, hours: 0, minutes: 1, seconds: 0 }],
  [0.1, { days: 0, hours: 0, minutes: 0, seconds: 1 }],
  [0, undefined],
  [-5, undefined],
])('%s seconds left', (seconds, left) => {
  expect(timeLeft(seconds * 1000, 0)).toEqual(left)
})

test('counts to the moment, also across a sleep, and ends', () => {
  const scope = effectScope()
  scope.run(() => {
    const deadline = shallowRef(payDeadline(0))
    const { left, isOver } = useCountdown(deadline)
    expect([left.value, isOver.value]).toEqual([undefined, false])

    deadline.value = payDeadline(100)
    // Read without waiting: the watcher is synchronous.
    expect(left.value).toMatchObject({ minutes: 1, seconds: 40 })
    // A phone that sleeps runs no timers, and its clock goes on.
    vi.setSystemTime(1_000_000 + 60_000)
    // One tick brings the clock to 1_061_000, which leaves 39 seconds, not the 99 that counting
    // ticks would give.
    vi.advanceTimersByTime(1000)
    expect(left.value).toMatchObject({ minutes: 0, seconds: 39 })
    vi.advanceTimersByTime(39_000)
    expect([left.value, isOver.value]).toEqual([undefined, true])
  })
  scope.stop()
})
