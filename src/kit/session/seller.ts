import type { LaunchReader } from '@/phone/launch.ts'
import { type AccountInfo, AccountType } from '@/platform/records.ts'
import type { Session } from './session.ts'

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

/** The seller as `TRshopParam` in storage names it. */
export const linkSeller = (mid: string, cid: string) => String(new URLSearchParams({ mid, cid }))

type Owner = Pick<Session, 'ParentmanufacturersId' | 'manufacturersId'>

/** The seller whose visitor or customer the session is for; both ids are "" without one. */
export const sellerOf = ({ ParentmanufacturersId: mid = '', manufacturersId: cid = '' }: Owner): Seller => ({
  mid,
  cid,
})

/** The seller that an address names, or the one whose visitor or customer looks around. */
export const visitedSeller = (launch: LaunchReader, session: Owner): Seller =>
  namedSeller(launch) ?? sellerOf(session)

/**
 * Whether an account may log in at this seller's mall. Customers have to be the owner's own; for others the
 * manufacturer is enough.
 */
export function isOfSeller(
  { Type, ManufacturersId, ParentId }: Pick<AccountInfo, 'Type' | 'ManufacturersId' | 'ParentId'>,
  { mid, cid }: Seller,
): boolean {
  return !mid || (ManufacturersId === mid && (Type !== AccountType.customer || ParentId === cid))
}
