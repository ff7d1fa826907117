import { settings } from '@/settings.ts'
import type { Session } from '@/shared/session/session.ts'
import { siteAddresses } from '@/shared/session/siteAddresses.ts'

/** Whose goods a visitor without a login looks at stands in the link. */
export function visitOwner(session: Session, ParentmanufacturersId: string, manufacturersId: string): void {
  if (session.accountInfo || !ParentmanufacturersId) return
  const owner = { ParentmanufacturersId, manufacturersId, accountInfo: undefined }
  Object.assign(session, owner, siteAddresses(session.pcwebUrl, owner))
}

/**
 * Where a product that was opened from an outside site belongs, when the visitor's outside links open in the open
 * mall; undefined when they open here.
 */
export function openMallAddress(
  pids: string,
  { ParentmanufacturersId: mid = '', manufacturersId: cid = '' }: Partial<Session>,
  cookies: string,
): string | undefined {
  const isShop = cookies.split(';').some((cookie) => cookie.trim() === 'isjumpmobilePara=Shop')
  const query = { isjumpmobile: '1', ptype: 'Client', pids, mid, cid, time: String(Date.now()) }
  return isShop
    ? `${settings.ShopBaseUrl}/Shop/ProductInfo_mobile.html?${new URLSearchParams(query)}`
    : undefined
}
