import { parseRecord } from '../phone/parseRecord.ts'
import { localStore } from '../phone/store.ts'

/**
 * Whose session this document shows. The phone's storage belongs to all tabs: when another one logs out or in, nothing
 * more is sent for the former account from here.
 */
let owner: string | undefined
/** This document logs out or in itself, and a new one is about to take its place. */
let changesHere = false
let tell: (() => void) | undefined

/** The account that storage holds; undefined after a logout. */
function present(): string | undefined {
  const account = parseRecord<{ Id?: string }>(localStore.get('accountInfo'))
  return account?.Id && `${account.Id} ${localStore.get('token') ? 'token' : ''}`
}

/**
 * Notes whose session this document shows; called whenever a page starts. In the app (`isShared`) all pages share one
 * document, and only the first of them counts.
 */
export function ownSession(isShared: boolean): void {
  if (isShared && owner !== undefined) return
  owner = present()
  changesHere = false
}

/** Whose session a page shows, or is about to; "" for nobody's. */
export const sessionOwner = (): string => owner ?? present() ?? ''

/** Whether storage still holds the account whose session is shown. */
export const showsCurrentSession = (): boolean => present() === owner

export function hasSessionChanged(): boolean {
  return owner !== undefined && !showsCurrentSession()
}

/** Whether a request of this session may still be sent. If not, the listener of `watchOwner` is told. */
export function mayAskForSession(): boolean {
  if (!hasSessionChanged()) return true
  if (!changesHere) tell?.()
  return false
}

/** Calls back whenever it is noticed that the session ended or changed elsewhere. */
export function watchOwner(listener: () => void): void {
  tell = listener
  const look = () => void mayAskForSession()
  // A page that slept may have missed what other tabs did.
  for (const event of ['storage', 'visibilitychange', 'pointerdown']) addEventListener(event, look)
}

/** Nobody is logged in, and the start page is about to take this one's place: nothing more is asked for it. */
export function leaveForLogin(): void {
  owner = ''
  changesHere = true
}

/** Announces a login or logout by this document itself, before storage changes; false when it came to nothing. */
export function sessionChangesHere(isChanging: boolean): void {
  changesHere = isChanging
}
