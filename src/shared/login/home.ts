import { parseAddress, sideOf } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'
import type { AccountInfo, LoginEntryCode } from '@/platform/records.ts'
import { storage } from '@/shared/session/storage.ts'

type Kind = Pick<AccountInfo, 'Type' | 'IsMultiLevel'>

/** A customer who also supplies customers of its own works on both sides. */
export function worksOnBothSides({ Type, IsMultiLevel }: Kind): boolean {
  return Type === 2 && IsMultiLevel === true
}

/** The side that an account starts on when it has no choice, or has not made one. */
export function usualEntry({ Type }: Kind): LoginEntryCode {
  return Type === 2 ? 'Client' : 'Suplier'
}

export function homeOf(account: Kind, entry: string): string {
  if (account.Type === 5) return entry === 'Client' ? 'Client/indexAppmain' : 'Supplier/indexApp'
  if (account.Type === 4) return entry === 'Client' ? 'Client/indexAppmain' : 'Manage/indexApp'
  if (account.Type !== 2) return 'Manage/indexApp'
  return worksOnBothSides(account) && entry === 'Suplier' ? 'Manage/indexApp' : 'Client/indexAppmain'
}

/** The same account on the other side. */
export function switchSide(view: View, account: Kind, entry: LoginEntryCode): void {
  storage.set('LoginEntry', entry)
  view.restart(homeOf(account, entry))
}

/**
 * The page that a login was asked for, as a link; undefined when the given text is no page of this app, or one of
 * a side that the account doesn't enter.
 */
export function pageAfterLogin(topage: string, param: string, home: string, origin = ''): string | undefined {
  const own = origin && topage.startsWith(origin + '/') ? topage.slice(origin.length) : topage
  const address = parseAddress(own, sideOf(home))
  if (!address || address.page === 'login' || sideOf(address.page) !== sideOf(home)) return
  const query = new URLSearchParams(address.query)
  for (const [name, value] of new URLSearchParams(param)) query.set(name, value)
  return address.page + (query.size ? `?${query}` : '')
}
