import { BuyCardResult } from '@/platform/MemberCard.ts'
import { findSentPayment, forgetSentPayment, keepSentPayment } from '@/shared/pay/sentPayments.ts'
import type { Session } from '@/kit/session/session.ts'
import { storage, type SentPayment } from '@/kit/session/storage.ts'

/** A customer buys one card at a time: its payment stands beside those of orders under this name. */
const about = 'memberCard'

/** Written down when the money leaves the customer, until the platform says what it bought. */
export const keepSentCard = ({ customerId }: Session, paymentNo: string, money: string) =>
  keepSentPayment(customerId, about, { money, by: 'card', paymentNo })

export function findSentCard({ customerId }: Session) {
  const sent = findSentPayment(customerId, about)
  return sent?.by === 'card' ? sent : undefined
}

export const forgetSentCard = ({ customerId }: Session, own: SentPayment) =>
  forgetSentPayment(customerId, about, own)

/** What a payment bought. Only when the platform knows of its money is the customer a member on this phone too. */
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
