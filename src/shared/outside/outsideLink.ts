import type { Side } from '@/phone/address.ts'
import { settings } from '@/settings.ts'
import type { Session } from '@/kit/session/session.ts'
import { siteAddresses } from '@/kit/session/siteAddresses.ts'

/** Takes the seller from the link, for a visitor without a login. */
export function visitOwner(session: Session, ParentmanufacturersId: string, manufacturersId: string): void {
  if (session.accountInfo || !ParentmanufacturersId) return
  const owner = { ParentmanufacturersId, manufacturersId, accountInfo: undefined }
  Object.assign(session, owner, siteAddresses(session.pcwebUrl, owner))
}

/**
 * For a link from a design site to a product: its address in the other mall, if a cookie says that the visitor came to
 * the design site from there; otherwise undefined.
 */
export function otherMallAddress(
  side: Side | '',
  Pid: string,
  { ParentmanufacturersId: mid = '', manufacturersId: cid = '' }: Partial<Session>,
  cookies: string,
): string | undefined {
  const isOpenMall = side === 'Shop'
  const [other, host, own] = isOpenMall
    ? ['Client', settings.WeixRedirectUri, { ptype: 'Shop', Pid }]
    : ['Shop', settings.ShopBaseUrl, { ptype: 'Client', pids: Pid }]
  if (!cookies.split(';').some((cookie) => cookie.trim() === `isjumpmobilePara=${other}`)) return
  const query = new URLSearchParams({ isjumpmobile: '1', ...own, mid, cid, time: String(Date.now()) })
  return `${host}/${other}/ProductInfo_mobile.html?${query}`
}
