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

/** Remembers the page on which the session has expired, and whose it was: somebody else may log in next. */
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

/**
 * In the app, after a repeated login: closes the login if the same user (`again`) is back, which uncovers the page
 * below. Otherwise false.
 */
export function returnAfterLogin(view: View): boolean {
  if (!view.inApp || view.launch.text('again') !== current()) return false
  sessionChangesHere(false)
  view.close()
  return true
}

/**
 * After a repeated login in a browser: gives the page its former history entry back, under which its values are stored.
 * Comes before it reads them.
 */
export function resumePage(view: View): void {
  const page = saved()
  const isSamePage = !view.inApp && page?.link === linkTo(placeOf(view))
  if (isSamePage && page.account === current()) continueEntry(page.entry)
  if (isSamePage || page?.account !== current()) resumeState.take('page')
}
