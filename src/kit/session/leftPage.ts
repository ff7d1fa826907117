import type { View } from '@/phone/view.ts'
import { sessionChangesHere } from '@/platform/sessionOwner.ts'
import { continueEntry, historyEntry } from '@/kit/page/historyEntry.ts'
import { isVisitor } from './session.ts'
import { storage, unfinished } from './storage.ts'
import { linkTo, placeOf } from './wayBack.ts'

/** A page that somebody left only to log in again. */
interface LeftPage {
  account: string | undefined
  /** A visitor was there, who may log in to an account of their own next. */
  isVisit: boolean
  link: string
  /** Its place in a browser's history. */
  entry: string
}

const left = () => unfinished.read<LeftPage>('page')
const present = () => storage.get('accountInfo')?.Id

/** Before a login that has run out is repeated, by whoever it will be. */
export function leavePage(view: View): void {
  const link = linkTo(placeOf(view))
  const page: LeftPage = { account: present(), isVisit: isVisitor(), link, entry: historyEntry(view) }
  unfinished.keep('page', page)
}

/** Whether a login only repeats the one that has run out: then everything stays as it was left. */
export const isRepeated = (account: string): boolean => left()?.account === account && present() === account

/** The page that a login leads back to was somebody else's. */
export function isOfAnother(): boolean {
  const page = left()
  return !!page && !page.isVisit && page.account !== present()
}

/** In the app the login lies above what was left, and `again` says by whom: that goes on. False for anybody else. */
export function returnToLeft(view: View): boolean {
  if (!view.inApp || view.launch.text('again') !== present()) return false
  sessionChangesHere(false)
  view.close()
  return true
}

/** For the start of a page, before it reads what it has kept: in a browser it goes on in the place where it was left. */
export function resumePage(view: View): void {
  const page = left()
  const isIt = !view.inApp && page?.link === linkTo(placeOf(view))
  if (isIt && page.account === present()) continueEntry(page.entry)
  if (isIt || page?.account !== present()) unfinished.take('page')
}
