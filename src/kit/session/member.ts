import { GetMemberInfo } from '@/platform/MemberCard.ts'
import type { Session } from './session.ts'
import { runStorage, storage } from './storage.ts'

/**
 * Learns whether the customer who is about to be ordered for is a member. It always settles: without an answer the
 * customer counts as no member, and the order goes on.
 */
export async function askMemberState(session: Session, customerId: string): Promise<void> {
  const none = { isMember: false, memberCardName: '' }
  runStorage.remove(`member.${customerId}`)
  session.customerIsMember = none
  storage.empty('customerIsMember')
  if (!session.IsMemberCard) return
  const reply = await GetMemberInfo({ mId: session.ParentmanufacturersId ?? '', customerId })
  if (reply.Result && reply.ReturnObj) {
    runStorage.set(`member.${customerId}`, JSON.stringify(reply.ReturnObj))
  }
  // Another customer was asked for meanwhile.
  if (session.customerIsMember !== none) return
  if (!reply.Result || !reply.ReturnObj) return
  session.customerIsMember = reply.ReturnObj
  storage.set('customerIsMember', reply.ReturnObj)
}
