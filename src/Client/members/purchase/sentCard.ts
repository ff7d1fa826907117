import { BuyCardResult } from '@/platform/MemberCard.ts'
import { findSentPayment, forgetSentPayment, keepSentPayment } from '@/shared/pay/sentPayments.ts'
import type { Session } from '@/shared/session/session.ts'
import { storage } from '@/shared/session/storage.ts'

/** A customer buys one card at a time: its payment stands beside those of orders under this name. */
const about = 'memberCard'

/** Written down when the money leaves the customer, until the platform says what it bought. */
export function keepSentCard({ customerId }: Session, paymentNo: string, money: string): void {
  keepSentPayment(customerId, about, { money, orderinfo: paymentNo })
}

export function findSentCard({ customerId }: Session): { paymentNo: string; money: string } | undefined {
  const sent = findSentPayment(customerId, about)
  return sent?.orderinfo ? { paymentNo: sent.orderinfo, money: sent.money } : undefined
}

export function forgetSentCard({ customerId }: Session): void {
  forgetSentPayment(customerId, about)
}

/** What a payment bought. Only when the platform knows of its money is the customer a member on this phone too. */
export async function askBoughtCard(session: Session, paymentNo: string) {
  const reply = await BuyCardResult({ paymentNo })
  if (!reply.Result) return reply
  if (findSentCard(session)?.paymentNo === paymentNo) forgetSentCard(session)
  const customer = storage.get('customerInfo')
  if (customer) storage.set('customerInfo', { ...customer, IsMember: true })
  session.IsMember = true
  return reply
}
