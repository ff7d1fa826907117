import { GetSmallInfo } from '@/platform/QorvSystemWebService.ts'
import type { Session } from '@/shared/session/session.ts'
import { storage } from '@/shared/session/storage.ts'

/** Keeps the owner's mini-program settings for the pages that share its cards. A failed request keeps the former ones, and answers false. */
export async function getSmallInfo(session: Session, side: 'Client' | 'Manage'): Promise<boolean> {
  // On the supply side an account has a mini program of its own; staff share their owner's.
  const isOwner = side === 'Manage' && session.LogingType !== 3
  const reply = await GetSmallInfo({
    mid: session.ParentmanufacturersId ?? '',
    affidataId: (isOwner ? session.SystemUserId : session.manufacturersId) ?? '',
  })
  if (!reply.failed) storage.set('weChatConfig', (reply.Result && reply.ReturnObj) || {})
  return !reply.failed
}
