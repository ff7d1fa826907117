import { parseAddress, sideOf } from '@/phone/address.ts'
import { confirm } from '@/phone/dialogs.ts'
import type { View } from '@/phone/view.ts'
import { storage } from '@/shared/session/storage.ts'

export const askToLogIn = () => confirm('您还未登录，请前往登录')

/** The mall's login, as a link. It leads to `place` afterwards; a visitor who goes back is still one. */
export function mallLogin(place: string): string {
  const { ManufacturersId: mid = '', ParentId: cid = '' } = storage.get('accountInfo') ?? {}
  storage.set('toWherePage', place)
  return `Shop/login?${new URLSearchParams({ mid, cid })}`
}

/** Asks a visitor of the open mall to log in, and brings them back to `place`. False when they'd rather look around. */
export async function openTourLogin(view: View, place: string): Promise<boolean> {
  if (!(await askToLogIn())) return false
  void view.open(mallLogin(place))
  return true
}

/** Ends a login in the open mall. Who doesn't order has nothing to do there, and goes to their own `home`. */
export function enterMall(view: View, home: string): void {
  const place = storage.get('toWherePage') ?? ''
  storage.empty('toWherePage')
  storage.set('ShareLoginType', 'true')
  if (sideOf(home) !== 'Client') return void view.restart(home)
  const address = parseAddress(place, 'Shop')
  const isInMall = address && sideOf(address.page) === 'Shop' && address.page !== 'Shop/login'
  view.restart('Shop/index', {}, isInMall ? address.page + address.query : undefined)
}
