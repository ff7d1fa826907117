import type { LaunchReader } from '@/phone/launch.ts'
import type { AccountInfo } from '@/platform/records.ts'
import type { Session } from '@/shared/session/session.ts'

/** Whose open mall it is: the top manufacturer, and the owner of the customers there. */
export interface Seller {
  mid: string
  cid: string
}

/** The seller that an address names. */
export function namedSeller(launch: LaunchReader): Seller | undefined {
  const mid = launch.text('mid')
  return mid ? { mid, cid: launch.text('cid') || mid } : undefined
}

/** The seller that an address names, or the one whose visitor or customer looks around. Both are "" when nobody knows. */
export function visitedSeller(
  launch: LaunchReader,
  session: Pick<Session, 'ParentmanufacturersId' | 'manufacturersId'>,
): Seller {
  const { ParentmanufacturersId: mid = '', manufacturersId: cid = '' } = session
  return namedSeller(launch) ?? { mid, cid }
}

/** Customers belong to one owner. Who doesn't order has the manufacturer alone in common with the mall. */
export function isOfSeller(
  { Type, ManufacturersId, ParentId }: Pick<AccountInfo, 'Type' | 'ManufacturersId' | 'ParentId'>,
  { mid, cid }: Seller,
): boolean {
  return !mid || (ManufacturersId === mid && (Type !== 2 || ParentId === cid))
}
