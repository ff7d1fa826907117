import { GetMemberInfo } from '@/platform/MemberCard.ts'
import type { Session } from '@/kit/session/session.ts'
import { runStorage, storage } from '@/kit/session/storage.ts'

/**
 * Loads whether the customer of the next order is a member. It never fails: without an answer they count as none, and
 * the order goes on.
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
