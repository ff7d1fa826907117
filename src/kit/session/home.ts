import { sideOf } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'
import { type AccountInfo, AccountType, type LoginEntryCode } from '@/platform/records.ts'
import { storage } from './storage.ts'

export const guestHome = 'nologin/indexAppmain'
export const guestName = (id: string) => 'guest-' + id
/** The seller whose visitors share this account. */
export const guestSeller = (account: string) => account.slice(guestName('').length)
const isGuest = ({ Account }: Pick<AccountInfo, 'Account'>) => Account.startsWith(guestName(''))

type Kind = Pick<AccountInfo, 'Type' | 'IsMultiLevel'>

/** A customer who also supplies customers of its own works on both sides. */
export function worksOnBothSides({ Type, IsMultiLevel }: Kind): boolean {
  return Type === AccountType.customer && IsMultiLevel === true
}

/** Whether the account has a home on each side. Dealers and suppliers order as well, where a customer is behind them. */
export function hasBothSides(account: Kind, customerId = storage.get('customerInfo')?.Id): boolean {
  return !!customerId && homeOf(account, 'Suplier') !== homeOf(account, 'Client')
}

/** The side that an account starts on when it has no choice, or has not made one. */
export function usualEntry({ Type }: Kind): LoginEntryCode {
  return Type === AccountType.customer ? 'Client' : 'Suplier'
}

export function homeOf(account: Kind, entry: string): string {
  if (account.Type === AccountType.supplier)
    return entry === 'Client' ? 'Client/indexAppmain' : 'Supplier/indexApp'
  if (account.Type === AccountType.dealer)
    return entry === 'Client' ? 'Client/indexAppmain' : 'Manage/indexApp'
  if (account.Type !== AccountType.customer) return 'Manage/indexApp'
  return worksOnBothSides(account) && entry === 'Suplier' ? 'Manage/indexApp' : 'Client/indexAppmain'
}

/** Whether an account may use the pages of this side. Customers may use the open mall as well. */
export function entersSide(account: Kind, side: string): boolean {
  const hasBoth = hasBothSides(account) || worksOnBothSides(account)
  const entries = hasBoth ? ['Client', 'Suplier'] : [storage.get('LoginEntry') ?? '']
  const homes = entries.map((entry) => sideOf(homeOf(account, entry)) as string)
  return homes.includes(side === 'Shop' ? 'Client' : side)
}

/** The home of whoever is logged in now. Who visits the open mall, or orders there, stays in it. */
export function currentHome({ page }: Pick<View, 'page'>): string | undefined {
  const account = storage.get('accountInfo')
  if (!account) return
  const home = isGuest(account) ? guestHome : homeOf(account, storage.get('LoginEntry') ?? '')
  return sideOf(page) === 'Shop' && ['nologin', 'Client'].includes(sideOf(home)) ? 'Shop/index' : home
}

/** Opens the home of the same account on the other side. */
export function switchSide(view: View, account: Kind, entry: LoginEntryCode): void {
  storage.set('LoginEntry', entry)
  view.restart(homeOf(account, entry))
}
