import type { View } from '@/phone/view.ts'
import type { AccountInfo } from '@/platform/records.ts'
import { continueEntry, historyEntry } from '@/shared/page/historyEntry.ts'
import { storage, unfinished, viewStorage } from './storage.ts'
import { linkTo, wayBack } from './wayBack.ts'

/** A page that somebody left only to log in again. */
interface LeftPage {
  account: string
  link: string
  /** Its place in a browser's history. */
  entry: string
  /** What was typed and chosen there, as the page keeps it. */
  kept: Record<string, string>
}

/** Before a login that has run out is repeated, by whoever it was. */
export function leavePage(view: View, { Id: account }: Partial<Pick<AccountInfo, 'Id'>> = {}): void {
  const link = linkTo(wayBack(view))
  if (!account || !link) return
  const { get, keys } = viewStorage(view.id)
  const kept = Object.fromEntries(keys().map((key) => [key, get(key) ?? '']))
  unfinished.keep('page', { account, link, entry: historyEntry(view), kept } satisfies LeftPage)
}

/** For the start of a page, before it reads what it has kept: the same account finds it as it was left. */
export function resumePage(view: View): void {
  const account = storage.get('accountInfo')?.Id
  const left = account && unfinished.take<LeftPage>('page')
  if (!left || left.account !== account) return
  if (left.link !== linkTo(wayBack(view))) return unfinished.keep('page', left)
  for (const [key, value] of Object.entries(left.kept)) viewStorage(view.id).set(key, value)
  if (!view.inApp) continueEntry(left.entry)
}
