import { SetOrderOnlinePay } from '@/platform/onlinePay.ts'
import type { Settled } from '@/platform/call.ts'
import type { Session } from '@/kit/session/session.ts'
import { storage, type SentPayment } from '@/kit/session/storage.ts'
import {
  findSentPayment,
  forgetSentPayment,
  sentForOrder,
  sentPaymentsOf,
  settleBooked,
} from './sentPayments.ts'

type Customer = Pick<Session, 'customerId' | 'dbkey'>

/** After so long, in ms, WeChat and Alipay take no money for a payment any more. */
export const validity = 24 * 3_600_000

const underWay = new Map<string, ReturnType<typeof SetOrderOnlinePay>>()
/** The payments about which this document has had an answer: no other page of it needs to ask. */
const answered = new Set<string>()

/**
 * Tells the platform of a payment by WeChat or Alipay, which it then asks for there, and books. Pages that do so at the
 * same moment share one request.
 */
export function tellOfPayment({ customerId, dbkey }: Customer, orderinfo: string) {
  const open = underWay.get(orderinfo)
  if (open) return open
  const telling = SetOrderOnlinePay({ dbkey, customerId, orderinfo }).then((reply) => {
    underWay.delete(orderinfo)
    if (isAnswer(reply)) answered.add(orderinfo)
    return reply
  })
  underWay.set(orderinfo, telling)
  return telling
}

/** How long former parts hold their order up, in ms. */
const patience = 3000

interface Told {
  /** The last payment of the order, as it was noted before the platform heard of it. */
  sent: SentPayment | undefined
  /** The platform has booked that one now. */
  isBooked: boolean
  /** Each former part has its answer. Without one, money that has come may be that part's. */
  isSure: boolean
}

/**
 * Tells the platform of an order's online payments, before the order is shown: the app may have been closed, or the
 * connection broken, before it heard of them. Undefined when it hasn't answered about the last one.
 */
export async function tellOfSent(customer: Customer, orderId: string): Promise<Told | undefined> {
  const { customerId } = customer
  const parts = sentForOrder(customerId, orderId).filter(([about]) => about !== orderId)
  const replies = await Promise.race([
    Promise.all(parts.map(([about]) => tellOf(customer, about))),
    new Promise<undefined>((resolve) => setTimeout(resolve, patience)),
  ])
  // A former part that was booked has changed this note.
  const sent = findSentPayment(customerId, orderId)
  const reply = await tellOf(customer, orderId)
  if (!isAnswer(reply)) return undefined
  return { sent, isBooked: !!reply?.Result, isSure: !!replies?.every(isAnswer) }
}

/** An error of the server's is an answer: not every platform knows a payment that was given up. */
const isAnswer = (reply: Settled | undefined) => !reply?.failed || reply.failed === 'server'

async function tellOf(customer: Customer, about: string): Promise<Settled | undefined> {
  const sent = findSentPayment(customer.customerId, about)
  if (sent?.by !== 'client') return undefined
  const reply = await tellOfPayment(customer, sent.orderinfo)
  const isOver = !reply.failed && Date.now() - sent.at > validity
  if (reply.Result) settleBooked(customer.customerId, about, sent)
  else if (isOver) forgetSentPayment(customer.customerId, about, sent)
  return reply
}

/** Tells the platform of all that the logged-in customer has paid, top-ups as well. True when something was booked. */
export async function tellOfAll(): Promise<boolean> {
  const customer = { customerId: storage.get('customerInfo')?.Id ?? '', dbkey: storage.get('dbName') ?? '' }
  if (!storage.get('accountInfo') || !customer.customerId) return false
  const open = sentPaymentsOf(customer.customerId).filter(
    ([, sent]) => sent.by === 'client' && !answered.has(sent.orderinfo),
  )
  const replies = await Promise.all(open.map(([about]) => tellOf(customer, about)))
  return replies.some((reply) => reply?.Result)
}
