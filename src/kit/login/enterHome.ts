import { parseAddress, sideOf, viewId } from '@/phone/address.ts'
import type { LaunchReader } from '@/phone/launch.ts'
import type { View } from '@/phone/view.ts'
import type { LoginEntryCode } from '@/platform/records.ts'
import { tabOf } from '@/kit/home/openTab.ts'
import { isPageOfOtherUser, returnAfterLogin } from '@/kit/session/pageBeforeLogin.ts'
import { runStorage, viewStorage } from '@/kit/session/storage.ts'

/** The page that a login was asked for. */
export interface AskedPage {
  /** As a link; "" when only the home was wanted. */
  topage: string
  /** More of its launch parameters, as a query. */
  param: string
}

export function askedPage(launch: LaunchReader): AskedPage {
  return { topage: launch.text('topage'), param: launch.text('param') }
}

function read(topage: string, origin: string, side?: string) {
  const own = origin && topage.startsWith(origin + '/') ? topage.slice(origin.length) : topage
  const address = parseAddress(own, side)
  return address?.page === 'login' ? undefined : address
}

/** The side on which the asked page lies; undefined when it names none. */
export function entryOf({ topage }: AskedPage, origin = ''): LoginEntryCode | undefined {
  const side = sideOf(read(topage, origin)?.page ?? '')
  if (side === 'Client' || side === 'Shop') return 'Client'
  return side === 'Manage' || side === 'Supplier' ? 'Suplier' : undefined
}

/**
 * The asked page as a link; undefined when the given text is no page of this app, or one of a side that the account
 * doesn't enter.
 */
export function pageAfterLogin({ topage, param }: AskedPage, home: string, origin = ''): string | undefined {
  const address = read(topage, origin, sideOf(home))
  if (!address) return
  const side = sideOf(address.page)
  // Customers may open pages of the open mall as well.
  if (side !== sideOf(home) && !(side === 'Shop' && sideOf(home) === 'Client')) return
  const query = new URLSearchParams(address.query)
  for (const [name, value] of new URLSearchParams(param)) query.set(name, value)
  return address.page + (query.size ? `?${query}` : '')
}

/**
 * Opens the asked page after a login: in the app above the home, in a browser in its place. After a repeated login the
 * user is back on the page that was left for it.
 */
export function enterHome(view: View, home: string, asked: AskedPage): void {
  runStorage.set('loginOverAt', String(Date.now()))
  const page = isPageOfOtherUser() ? undefined : pageAfterLogin(asked, home, location.origin)
  // Without a `page`, as when the user has chosen the other side this time, a repeated login leads to the home as well.
  if (page && returnAfterLogin(view)) return
  const tab = view.inApp && page ? tabOf(page.split('?')[0]!) : undefined
  view.restart(home, {}, tab ? undefined : page)
  if (tab) viewStorage(viewId(home)).set('activeTab', tab)
}
