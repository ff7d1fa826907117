import type { View } from '@/phone/view.ts'
import { sessionChangesHere } from '@/platform/sessionOwner.ts'
import { continueEntry, historyEntry } from './historyEntry.ts'
import { isVisitor } from './session.ts'
import { resumeState, storage } from './storage.ts'
import { linkTo, placeOf } from './wayBack.ts'

/** A page that somebody left only to log in again. */
interface SavedPage {
  account: string | undefined
  /** A visitor was there, who may log in to an account of their own next. */
  isVisit: boolean
  link: string
  /** Its place in a browser's history. */
  entry: string
}

const saved = () => resumeState.read<SavedPage>('page')
const current = () => storage.get('accountInfo')?.Id

/** For an expired session, before the login opens: whoever logs in may be another user. */
export function rememberPage(view: View): void {
  const link = linkTo(placeOf(view))
  const page: SavedPage = { account: current(), isVisit: isVisitor(), link, entry: historyEntry(view) }
  resumeState.keep('page', page)
}

/** Whether the user whose session has expired logs in again: then everything stays as it was. */
export const isSameUser = (account: string): boolean => saved()?.account === account && current() === account

/** Whether the remembered page is another user's. */
export function isPageOfOtherUser(): boolean {
  const page = saved()
  return !!page && !page.isVisit && page.account !== current()
}

/** In the app the login lies over that page, and closes when its user (`again`) is back. False for others. */
export function returnAfterLogin(view: View): boolean {
  if (!view.inApp || view.launch.text('again') !== current()) return false
  sessionChangesHere(false)
  view.close()
  return true
}

/** Before a page reads what it has kept: in a browser, gives it back the history entry that this is stored under. */
export function resumePage(view: View): void {
  const page = saved()
  const isSamePage = !view.inApp && page?.link === linkTo(placeOf(view))
  if (isSamePage && page.account === current()) continueEntry(page.entry)
  if (isSamePage || page?.account !== current()) resumeState.take('page')
}
