import { parseAddress, sideOf, viewId } from '@/phone/address.ts'
import { confirm } from '@/phone/dialogs.ts'
import { joinQueries, launchQuery } from '@/phone/launch.ts'
import type { Handed } from '@/phone/pages.ts'
import type { View } from '@/phone/view.ts'
import { AccountType } from '@/platform/records.ts'
import { isPageOfOtherUser, returnAfterLogin } from '@/kit/session/pageBeforeLogin.ts'
import { ownQuery } from '@/kit/session/wayBack.ts'
import { isVisitor } from '@/kit/session/session.ts'
import { runStorage, storage, viewStorage } from '@/kit/session/storage.ts'
import { loginPlace } from './loginPlace.ts'
import { namedSeller, type Seller } from '@/kit/session/seller.ts'
import { isEntry, linkOfVisit, resumeVisit } from '@/kit/session/visit.ts'
import { isForVisitors } from '@/kit/session/visitorPages.ts'

export const askToLogIn = () => confirm('您还未登录，请前往登录')

/**
 * The link to the mall's login, which leads to `place` afterwards: by default to where a login was last asked for.
 * `seller` is by default that of the current account.
 */
export function mallLogin(place = storage.get('toWherePage') ?? '', seller?: Seller): string {
  const { ManufacturersId = '', ParentId = '' } = storage.get('accountInfo') ?? {}
  const { mid, cid } = seller ?? { mid: ManufacturersId, cid: ParentId }
  storage.set('toWherePage', place)
  return `Shop/login?${new URLSearchParams({ mid, cid })}`
}

/** Opens the mall's login. `above` tells it that the page it leads back to is the one that asks. */
export function openMallLogin(view: View, place: string): Promise<void> {
  const address = parseAddress(place, 'Shop')
  const above = address?.page === view.page && ownQuery(address.query) === ownQuery(view.query)
  return view.open(mallLogin(place), { above })
}

/** Asks a visitor of the open mall to log in, and brings them back to `place`. False when they'd rather look around. */
export async function openTourLogin(view: View, place: string): Promise<boolean> {
  if (!(await askToLogIn())) return false
  void openMallLogin(view, place)
  return true
}

/** Opens a page of the mall. Where it isn't for visitors, they log in first, and come to it then. */
export async function openInMall<Page extends string>(
  view: View,
  page: Page,
  ...[launch]: Handed<Page>
): Promise<void> {
  if (isVisitor() && !isForVisitors(page))
    await openTourLogin(view, `Shop/${page}${launchQuery({ ...launch })}`)
  else await view.open<string>(page, { ...launch })
}

/** Opens what comes after a login in the open mall. Accounts that don't order leave the mall for their own `home`. */
export function enterMall(view: View, home: string): void {
  storage.set('ShareLoginType', 'true')
  if (returnAfterLogin(view)) return
  if (isPageOfOtherUser()) storage.empty('toWherePage')
  if (sideOf(home) === 'Client') return returnToMall(view)
  storage.empty('toWherePage')
  view.restart(home)
}

/**
 * Returns to the page of the mall that has asked for a login. Without an account the user goes on there as a visitor.
 * In the app, customers see that page among their own ones: the mall has no tabs there.
 */
export function returnToMall(view: View): void {
  const account = storage.get('accountInfo')
  const kept = storage.get('toWherePage') ?? ''
  const place = kept === 'gocanvasmatch' ? 'Shop/canvasMatch' : kept
  const seller = !account && namedSeller(view.launch)
  if (seller) return void resumeVisit(view, linkOfVisit(seller), place)
  storage.empty('toWherePage')
  if (view.inApp && account?.Type === AccountType.customer && !isVisitor() && !isEntry(place)) {
    const own = { mid: account.ManufacturersId, cid: account.ParentId }
    return void resumeVisit(view, linkOfVisit(own), place)
  }
  runStorage.set('loginOverAt', String(Date.now()))
  const address = parseAddress(place, 'Shop')
  const isOpen =
    address &&
    sideOf(address.page) === 'Shop' &&
    address.page !== 'Shop/login' &&
    (!isVisitor() || isForVisitors(address.page))
  // In a browser that page is further back in the history: opened again, it would be there twice. Going back skips the
  // steps between.
  if (isOpen && !view.inApp && view.launch.flag('above')) view.close()
  else view.restart('Shop/index', undefined, isOpen ? address.page + address.query : undefined)
}

/**
 * In the app: closes the steps to an account or a new password, and the login below them starts anew. False where no
 * login is open.
 */
function closeSteps(view: View): boolean {
  const login = viewId('login')
  const open = view.list()
  if (!open.includes(login)) return false
  const typed = viewStorage(login)
  typed.keys().forEach(typed.remove)
  view.reload(login)
  const steps = open.slice(open.indexOf(login) + 1)
  view.closeWhere((id) => id !== view.id && steps.includes(id))
  view.close()
  return true
}

/**
 * Leads back to the login from one of its steps, such as a registration. The account stored as `userName` is filled in.
 */
export function restartAtLogin(view: View, seller = namedSeller(view.launch)): void {
  if (closeSteps(view)) return
  const place = loginPlace(view.launch)
  if (sideOf(view.page) !== 'Shop') return void view.restart('login', place)
  const { bindsWeix, above } = place
  view.restart(
    'Shop/index',
    undefined,
    joinQueries(mallLogin(undefined, seller), launchQuery({ bindsWeix, above })),
  )
}
