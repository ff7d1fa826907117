import { useKeptValue } from '@/kit/page/useKeptValue.ts'
import type { Note } from './SentOnce.ts'

/**
 * For `SentOnce`: a reload of the page doesn't forget what waits for its answer.
 *
 *     const sending = new SentOnce(find, useKeptNote<NewTask>('sent'))
 */
export function useKeptNote<Sent>(name = 'sent'): Note<Sent> {
  const kept = useKeptValue<{ sent?: Sent; until?: number }>(name, () => ({}))
  return {
    read: () => kept.value.sent,
    until: () => kept.value.until,
    write: (sent, until) => (kept.value = { sent, until }),
    erase: () => (kept.value = {}),
  }
}
