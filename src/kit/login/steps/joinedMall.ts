import type { LaunchReader } from '@/phone/launch.ts'
import { settings } from '@/settings.ts'
import type { Session } from '@/kit/session/session.ts'
import { storage } from '@/kit/session/storage.ts'
import { linkSeller, visitedSeller, type Seller } from '@/kit/session/seller.ts'

export interface JoinedMall extends Seller {
  /** The salesman whose link it was. */
  staffId: string
}

interface Asking {
  side: string
  launch: LaunchReader
  session: Session
}

/**
 * The seller whose customer a registration makes: that of the mall that led here, or the one that the app is made for.
 */
export function joinedMall({ side, launch, session }: Asking): JoinedMall {
  const seller = side === 'Shop' ? visitedSeller(launch, session) : undefined
  const mid = seller?.mid || launch.text('mid') || settings.registerMid
  const cid = seller?.cid || launch.text('cid') || mid
  return { mid, cid, staffId: launch.text('staffId') || linkedBy('TRstaffid', { mid, cid }) }
}

/** Who sent the link to this seller's mall; "" when the last link was another seller's. */
export function linkedBy(key: 'TRstaffid' | 'accountId', { mid, cid }: Seller): string {
  return (storage.get('TRshopParam') === linkSeller(mid, cid) && storage.get(key)) || ''
}
