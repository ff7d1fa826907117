import type { AsmxReply } from '@/platform/call.ts'
import type { CustomerChoice } from '@/platform/customerDetail.ts'
import { GetCustomerVisitStateData, type CustomerVisitStateEntry } from '@/platform/visits.ts'
import type { Session } from '@/shared/session/session.ts'
import { storage } from '@/shared/session/storage.ts'

const choices = (states: readonly CustomerVisitStateEntry[]): CustomerChoice[] =>
  states.map(({ IdStr, CustomerVisitState }) => ({ IdStr, Name: CustomerVisitState }))

/** How far a salesman can be with a customer. Without a network as the phone knows it. */
export async function getCustomerVisitStateData({
  manufacturersId: owner,
}: Pick<Session, 'manufacturersId'>): Promise<AsmxReply<CustomerChoice[]>> {
  const { BizData: states = [], ...reply } = await GetCustomerVisitStateData({})
  if (reply.Result) {
    storage.set('visitStates', { owner, states })
    return { ...reply, ReturnObj: choices(states) }
  }
  const known = storage.get('visitStates')
  if (!reply.failed || !known || known.owner !== owner) return reply
  return { Result: true, Message: '', ReturnObj: choices(known.states) }
}
