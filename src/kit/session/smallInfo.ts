import { GetSmallInfo } from '@/platform/sharing.ts'
import type { Session } from '@/kit/session/session.ts'
import { isStaff } from '@/kit/session/staff.ts'
import { storage } from '@/kit/session/storage.ts'
import { wechatConfigOf } from '@/kit/session/wechatConfig.ts'

/**
 * Loads the owner's mini-program settings, and stores them for the pages that share its cards. After a failed request
 * the former ones stay, and it returns false.
 */
export async function getSmallInfo(session: Session, side: 'Client' | 'Manage'): Promise<boolean> {
  // On the supply side an account has a mini program of its own; staff share their owner's.
  const isOwner = side === 'Manage' && !isStaff(session)
  const reply = await GetSmallInfo({
    mid: session.ParentmanufacturersId ?? '',
    affidataId: (isOwner ? session.SystemUserId : session.manufacturersId) ?? '',
  })
  if (reply.failed) return false
  const own = (reply.Result && reply.ReturnObj) || {}
  storage.set('weChatConfig', own)
  // Updates this page's session as well: the page may be about to share.
  Object.assign(session, wechatConfigOf(own))
  return true
}
