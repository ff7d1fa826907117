import { numCompare, numSub, numSum } from '@/kit/format/decimal.ts'
import { pendingInStorage } from '@/kit/sending/pendingInStorage.ts'
import { maxRequestTime } from '@/kit/sending/lostAnswer.ts'
import { storage, type NewPayment, type SentPayment } from '@/kit/session/storage.ts'
import { topUpId } from './topUp.ts'

nameFormerNotes()

/**
 * Notes a payment before it is sent, so that no order is paid twice: while the note is there, the money may have moved.
 * It goes once the platform has the money, or can't get it any more. Undefined, and nothing may be sent, while a
 * payment from the deposit has no answer yet. The note of a payment by another app gives way: one that the platform
 * never books can't hold up its order for ever. While this client can still tell of it, it stays under its own time.
 */
export function keepSentPayment(
  customerId: string,
  orderId: string,
  payment: NewPayment,
): SentPayment | undefined {
  const former = findSentPayment(customerId, orderId)
  if (former?.by === 'platform') return undefined
  if (former?.by === 'client') noteOf(customerId, `${orderId}/${former.at}`).write(former)
  const sent: SentPayment = { ...payment, at: Date.now() }
  noteOf(customerId, orderId).write(sent)
  return sent
}

export function findSentPayment(customerId: string, orderId: string): SentPayment | undefined {
  return noteOf(customerId, orderId).read()
}

/** What is left to pay after a payment by another app, as noted when it was sent; "" where that isn't known. */
export function restNoted(customerId: string, orderId: string, money: string): string {
  const sent = findSentPayment(customerId, orderId)
  return (sent?.by === 'app' && numCompare(sent.money, money) === 0 && sent.rest) || ''
}

/** Removes the note of one's own payment. False when it is gone, or another one has taken its place. */
export function forgetSentPayment(customerId: string, orderId: string, own: SentPayment): boolean {
  const sent = findSentPayment(customerId, orderId)
  if (sent?.at !== own.at) return false
  noteOf(customerId, orderId).erase(sent)
  return true
}

/**
 * Removes the note of a payment that the platform has booked. The money of a former part then counts as paid before the
 * order's last payment, which may still be on its way: one isn't taken for the other.
 */
export function settleBooked(customerId: string, about: string, own: SentPayment): void {
  const [orderId = ''] = about.split('/')
  if (!forgetSentPayment(customerId, about, own) || about === orderId) return
  const last = findSentPayment(customerId, orderId)
  if (last?.paid === undefined) return
  noteOf(customerId, orderId).write({ ...last, paid: numSum([last.paid, own.money]) })
}

/** Notes that the customer has read what became of the payment. */
export function tellOnce(customerId: string, orderId: string, own: SentPayment): void {
  const sent = findSentPayment(customerId, orderId)
  if (sent?.at === own.at && !sent.isTold) noteOf(customerId, orderId).write({ ...sent, isTold: true })
}

/** Notes that the platform has the money. The page of the result removes the note: back may be quicker than that page. */
export const keepBooked = (customerId: string, orderId: string, own: SentPayment): void =>
  noteOf(customerId, orderId).write({ ...own, isBooked: true })

/** Removes the note of a payment whose success the customer sees. A later one without an answer stays noted. */
export function forgetBooked(customerId: string, orderId: string): void {
  const sent = findSentPayment(customerId, orderId)
  if (sent?.isBooked) forgetSentPayment(customerId, orderId, sent)
}

/** All that a customer has sent, by the orders and top-ups that it pays. */
export function sentPaymentsOf(customerId: string): [about: string, sent: SentPayment][] {
  const own = `${customerId}/`
  return Object.entries(storage.get('sentPayments') ?? {})
    .filter(([whose]) => whose.startsWith(own))
    .map(([whose, sent]) => [whose.slice(own.length), sent])
}

/**
 * What was sent for an order: the last payment, under the order's own id, and former parts of which this client still
 * tells the platform.
 */
export const sentForOrder = (customerId: string, orderId: string) =>
  sentPaymentsOf(customerId).filter(([about]) => about === orderId || about.startsWith(`${orderId}/`))

/** Top-ups that another app was asked for, by their ids. */
export const findSentTopUps = (customerId: string) =>
  sentPaymentsOf(customerId).filter(([about]) => about.startsWith(topUpId(customerId, '')))

/** Removes the note of a top-up, once WeChat has led back to its result. */
export function forgetToppedUp(customerId: string, money: string): void {
  for (const [topUp, sent] of findSentTopUps(customerId))
    if (sent.by === 'app' && numCompare(sent.money, money) === 0) forgetSentPayment(customerId, topUp, sent)
}

/**
 * "open": the platform may still be at work on it. "unbooked": another app was asked for it, and the platform knows
 * nothing of the money. "void": the order can't be paid any more, whatever became of the payment. "unknown": nobody can
 * say how much is paid.
 */
export type Fate = 'paid' | 'unpaid' | 'open' | 'unbooked' | 'void' | 'unknown'

/** What became of a payment by the platform's figures. What is due may change without any money. */
export function fateOf(
  sent: SentPayment,
  { due, paid }: { due?: number; paid?: number },
  now = Date.now(),
): Fate {
  const withIt = sent.paid === undefined ? undefined : numSum([sent.paid, sent.money])
  const isKnown = paid !== undefined && withIt !== undefined
  // Paid once all of its money is there: a smaller sum may come from another payment.
  if (sent.isBooked || due === 0 || (isKnown && numCompare(paid, withIt) >= 0)) return 'paid'
  if (sent.by !== 'platform') return 'unbooked'
  // A clock that was set back doesn't hold the order up.
  if (now >= sent.at && now - sent.at < maxRequestTime) return 'open'
  return isKnown ? 'unpaid' : 'unknown'
}

/** How long a provider's word counts, in ms. What the platform hasn't booked by then was paid back, or went astray. */
const bookingTime = 3_600_000

interface Outcome {
  fate: Fate
  /** What is left to pay. */
  due: number | undefined
  /** The customer left its page without paying, or has it still open: they are told once. */
  isGivenUp: boolean
  /** Its note can be removed. That of an unbooked payment stays: the money may still arrive. */
  isSettled: boolean
}

/**
 * What became of the payment of an order, by the platform's figures and the payment provider's answer: `isPaid` is
 * undefined where no provider was asked.
 */
export function outcomeOf(
  sent: SentPayment,
  { due, paid, isVoid }: { due?: number; paid?: number; isVoid?: boolean },
  isPaid?: boolean,
  now = Date.now(),
): Outcome {
  const booked = fateOf(sent, { due, paid }, now)
  let [fate, left] = [booked, due]
  if (booked === 'unbooked' && isPaid) {
    if (sent.paid === undefined || due === undefined) fate = 'paid'
    else if (Math.abs(now - sent.at) < bookingTime) {
      // The provider has the money before the platform books it. Until then nobody pays the rest.
      left = Math.max(0, numSub(due, sent.money))
      fate = left ? 'open' : 'paid'
    }
  }
  // A void order has nothing due either, without being paid.
  if (fate === 'paid' && isVoid) fate = 'void'
  return {
    fate,
    due: left,
    isGivenUp: booked === 'unbooked' && isPaid === false,
    isSettled: booked !== 'unbooked' && booked !== 'open',
  }
}

const noteOf = (customerId: string, orderId: string) =>
  pendingInStorage('sentPayments', `${customerId}/${orderId}`)

type FormerNote = Pick<SentPayment, 'money' | 'at' | 'isTold'> & {
  orderinfo?: string
  paymentId?: string
  payId?: string
}

/** Former versions of the client left notes without `by`: their money is told to the platform as well. */
function nameFormerNotes(): void {
  const notes = Object.entries(storage.get('sentPayments') ?? {})
  if (notes.every(([, { by }]) => by)) return
  const named = notes.map(([whose, sent]) => [whose, sent.by ? sent : nameNote(whose, sent)])
  storage.set('sentPayments', Object.fromEntries(named))
}

function nameNote(
  whose: string,
  { money, at, isTold, orderinfo, paymentId, payId }: FormerNote,
): SentPayment {
  const sent = { money, at, isTold }
  if (paymentId) return { ...sent, by: 'provider', paymentId }
  if (orderinfo && whose.endsWith('/memberCard')) return { ...sent, by: 'card', paymentNo: orderinfo }
  if (orderinfo) return { ...sent, by: 'client', orderinfo }
  return orderinfo === undefined ? { ...sent, by: 'platform', payId } : { ...sent, by: 'app' }
}
