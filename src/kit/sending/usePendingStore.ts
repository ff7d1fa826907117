import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import type { PendingStore } from './SentOnce.ts'

/**
 * For `SentOnce`: a reload of the page doesn't forget what waits for its answer.
 *
 *     const sending = new SentOnce(find, usePendingStore<NewTask>('sent'))
 */
export function usePendingStore<Sent>(name = 'sent'): PendingStore<Sent> {
  const kept = useKeptValue<{ sent?: Sent; until?: number }>(name, () => ({}))
  return {
    read: () => kept.value.sent,
    until: () => kept.value.until,
    write: (sent, until) => (kept.value = { sent, until }),
    erase: () => (kept.value = {}),
  }
}
