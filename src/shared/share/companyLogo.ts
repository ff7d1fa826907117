import { timestamp } from '@/kit/format/timestamp.ts'
import { storage } from '@/kit/session/storage.ts'

/** Some records say it in words when there is no logo. */
const isUsable = (address: string | undefined): address is string => !!address && address !== 'undefined'

/** The logo to show or draw: this one, or else the manufacturer's, or else the app's own. */
export function getCompanyLogo(address: string | undefined): string {
  const logo = [address, storage.get('Manulogoimgurl')].find(isUsable)
  return logo ? timestamp(logo) : '/icon-192.png'
}

/** The logo's path under its own host, as the call that makes codes takes it. */
export function getCompanyLogoPath(address: string | undefined): string {
  return isUsable(address) ? address.replace(/^https?:\/\/[^/]+/i, '').replace(/\?.*$/, '') : ''
}
