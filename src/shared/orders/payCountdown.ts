import { computed, shallowRef, toValue, watch, type MaybeRefOrGetter } from 'vue'
import { useEventListener, useInterval } from '@/kit/page/listeners.ts'

/**
 * The moment at which an order can no longer be paid. Worked out once, when the order arrives: `OrderPayEndTime` says
 * how many seconds are left by then, and 0 is no deadline.
 */
export function payDeadline(OrderPayEndTime: number | null | undefined): number | undefined {
  return OrderPayEndTime && OrderPayEndTime > 0 ? Date.now() + OrderPayEndTime * 1000 : undefined
}

export interface TimeLeft {
  days: number
  hours: number
  minutes: number
  seconds: number
}

/**
 * The time that is left; undefined once it is over. Seconds are rounded up, so that it never reads 0 while there is
 * time.
 */
export function timeLeft(deadline: number, now: number): TimeLeft | undefined {
  const seconds = Math.ceil((deadline - now) / 1000)
  if (seconds <= 0) return undefined
  return {
    days: Math.floor(seconds / 86_400),
    hours: Math.floor(seconds / 3600) % 24,
    minutes: Math.floor(seconds / 60) % 60,
    seconds: seconds % 60,
  }
}

/**
 * Counts down to the end of a sale, or of the time to pay. It counts to a moment, not ticks, so a phone that slept shows
 * the right time again at once. `isOver` is never true without a deadline.
 */
export function useCountdown(deadline: MaybeRefOrGetter<number | undefined>) {
  const now = shallowRef(Date.now())
  const tick = () => (now.value = Date.now())
  useInterval(tick, 1000).start()
  useEventListener(document, 'visibilitychange', tick)
  watch(() => toValue(deadline), tick, { flush: 'sync' })

  const left = computed(() => {
    const end = toValue(deadline)
    return end === undefined ? undefined : timeLeft(end, now.value)
  })
  const isOver = computed(() => toValue(deadline) !== undefined && left.value === undefined)
  return { left, isOver }
}
