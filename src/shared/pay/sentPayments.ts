import { numCompare } from '@/shared/format/decimal.ts'
import { storage, type SentPayment } from '@/shared/session/storage.ts'

/**
 * A payment is written down before it is sent and crossed out when its answer is there. What still stands here when
 * its order is to be paid again, perhaps after the app was closed, may have been carried out.
 */
export function keepSentPayment(customerId: string, orderId: string, payment: Omit<SentPayment, 'at'>): void {
  const sent = { ...payment, at: Date.now() }
  storage.set('sentPayments', { ...storage.get('sentPayments'), [key(customerId, orderId)]: sent })
}

export function findSentPayment(customerId: string, orderId: string): SentPayment | undefined {
  return storage.get('sentPayments')?.[key(customerId, orderId)]
}

export function forgetSentPayment(customerId: string, orderId: string): void {
  const sent = { ...storage.get('sentPayments') }
  delete sent[key(customerId, orderId)]
  storage.set('sentPayments', sent)
}

/** "open": the platform may still be at work on it. */
export type Fate = 'paid' | 'unpaid' | 'open'

/** Longer than a request waits for its answer. */
const patience = 30_000

/** What became of an unanswered payment, now that the platform says what is left to pay. */
export function fateOf(sent: SentPayment, due: number, now = Date.now()): Fate {
  if (numCompare(due, sent.due) < 0) return 'paid'
  // A clock that was set back doesn't hold the order up.
  return now >= sent.at && now - sent.at < patience ? 'open' : 'unpaid'
}

const key = (customerId: string, orderId: string) => `${customerId}/${orderId}`
