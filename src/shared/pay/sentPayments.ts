import { numCompare, numSub } from '@/shared/format/decimal.ts'
import { lastingNote } from '@/shared/sending/lastingNote.ts'
import { patience } from '@/shared/sending/lostAnswer.ts'
import { storage, type SentPayment } from '@/shared/session/storage.ts'
import { topUpId } from './topUp.ts'

/**
 * A payment is written down before it is sent and crossed out when its answer is there. What still stands here when
 * its order is to be paid again, perhaps after the app was closed, may have been carried out. False when one already
 * stands here, from another view or tab: then nothing may be sent. One that another app was asked for gives way: what
 * the platform doesn't book can't hold its order up for ever.
 */
export function keepSentPayment(
  customerId: string,
  orderId: string,
  payment: Omit<SentPayment, 'at'>,
): boolean {
  const former = findSentPayment(customerId, orderId)
  if (former && former.orderinfo === undefined) return false
  noteOf(customerId, orderId).write({ ...payment, at: Date.now() })
  return true
}

export function findSentPayment(customerId: string, orderId: string): SentPayment | undefined {
  return noteOf(customerId, orderId).read()
}

/** The customer has read what became of it. */
export function tellOnce(customerId: string, orderId: string): void {
  const sent = findSentPayment(customerId, orderId)
  if (sent && !sent.isTold) noteOf(customerId, orderId).write({ ...sent, isTold: true })
}

/** Top-ups that another app was asked for, by their ids. */
export function findSentTopUps(customerId: string): [topUp: string, sent: SentPayment][] {
  const own = `${customerId}/`
  return Object.entries(storage.get('sentPayments') ?? {})
    .filter(([whose]) => whose.startsWith(own + topUpId(customerId, '')))
    .map(([whose, sent]) => [whose.slice(own.length), sent])
}

/** WeChat has led back to the result of this top-up: it needn't be asked about any more. */
export function forgetToppedUp(customerId: string, money: string): void {
  for (const [topUp, sent] of findSentTopUps(customerId))
    if (sent.orderinfo === '' && numCompare(sent.money, money) === 0) forgetSentPayment(customerId, topUp)
}

export function forgetSentPayment(customerId: string, orderId: string): void {
  const sent = findSentPayment(customerId, orderId)
  if (sent) noteOf(customerId, orderId).erase(sent)
}

/**
 * "open": the platform may still be at work on it. "unbooked": another app was asked for it, and the platform knows
 * nothing of the money. "void": the order can't be paid any more, whatever became of the payment. "unknown": nobody can
 * say what is left to pay.
 */
export type Fate = 'paid' | 'unpaid' | 'open' | 'unbooked' | 'void' | 'unknown'

/** What became of an unanswered payment, now that the platform says what is left to pay. */
export function fateOf(sent: SentPayment, due: number | undefined, now = Date.now()): Fate {
  // Less than its money may have come from somebody else.
  const isKnown = due === 0 || (due !== undefined && sent.due !== undefined)
  if (isKnown && numCompare(due, Math.max(0, numSub(sent.due, sent.money))) <= 0) return 'paid'
  if (sent.orderinfo !== undefined) return 'unbooked'
  // A clock that was set back doesn't hold the order up.
  if (now >= sent.at && now - sent.at < patience) return 'open'
  return isKnown ? 'unpaid' : 'unknown'
}

const noteOf = (customerId: string, orderId: string) =>
  lastingNote('sentPayments', `${customerId}/${orderId}`)
