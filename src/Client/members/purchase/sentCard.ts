import { BuyCardResult } from '@/platform/MemberCard.ts'
import { findSentPayment, forgetSentPayment, keepSentPayment } from '@/shared/pay/sentPayments.ts'
import type { Session } from '@/kit/session/session.ts'
import { storage, type SentPayment } from '@/kit/session/storage.ts'

/** The key for notes about card payments. Notes about other payments have the order's id there. */
const about = 'memberCard'

/** Notes a card payment when the money leaves the customer, until the platform says what it bought. */
export const keepSentCard = ({ customerId }: Session, paymentNo: string, money: string) =>
  keepSentPayment(customerId, about, { money, by: 'card', paymentNo })

export function findSentCard({ customerId }: Session) {
  const sent = findSentPayment(customerId, about)
  return sent?.by === 'card' ? sent : undefined
}

export const forgetSentCard = ({ customerId }: Session, own: SentPayment) =>
  forgetSentPayment(customerId, about, own)

/** Asks which card a payment bought. If the platform has booked it, marks the customer as a member on this phone. */
export async function askBoughtCard(session: Session, paymentNo: string) {
  const reply = await BuyCardResult({ paymentNo })
  if (!reply.Result) return reply
  const sent = findSentCard(session)
  if (sent?.paymentNo === paymentNo) forgetSentCard(session, sent)
  const customer = storage.get('customerInfo')
  if (customer) storage.set('customerInfo', { ...customer, IsMember: true })
  session.IsMember = true
  return reply
}
