import { watch } from 'vue'
import { firstTabs } from '@/phone/address.ts'
import { confirmExclusive, reportChunkError } from '@/phone/dialogs.ts'
import { afterNextTap } from '@/phone/nextTap.ts'
import type { View } from '@/phone/view.ts'
import { onSessionExpired } from '@/platform/sessionExpired.ts'
import { mayAskForSession } from '@/platform/sessionOwner.ts'
import { isVisitor } from './session.ts'
import { storage } from './storage.ts'

/** The visible page; in a tab shell that of the tab. */
let front: View | undefined
/** The views whose pages need a login. */
const needLogin = new WeakSet<View>()
let isHeard = false
/** The dialog is open, or was answered: nobody is asked twice. */
let isAsked = false

/**
 * When any call fails because the session has expired, asks the user to log in again, and returns to the visible page.
 * Pages do nothing for it.
 */
export function offerLoginAgain(view: View): void {
  if (!isHeard) {
    isHeard = true
    onSessionExpired((words) => {
      // Visitors have never logged in.
      const said = isVisitor() ? '离开的时间有点长，请重新进入' : words
      const isNeeded = front && needLogin.has(front)
      if (isNeeded && !isAsked && storage.get('accountInfo') && mayAskForSession()) void ask(said)
      return said
    })
  }
  needLogin.delete(view)
  // Preloaded pages start hidden.
  watch(view.visible, (isShown) => isShown && !firstTabs[view.page] && (front = view), { immediate: true })
}

/**
 * Marks a page that needs a login: only there the user is asked to log in again. The login and its steps aren't
 * interrupted.
 */
export const expectLogin = (view: View): void => void needLogin.add(view)

async function ask(words: string): Promise<void> {
  isAsked = true
  const token = storage.get('token')
  // Alone: the page's own toasts and dialogs would cover this one, or the login.
  const isWanted = await confirmExclusive(words, { confirm: isVisitor() ? '重新进入' : '重新登录' })
  if (isWanted && front) {
    // Another tab may have logged in meanwhile.
    if (storage.get('token') !== token) front.reload()
    else
      await import('@/kit/login/logInAgain.ts').then(({ logInAgain }) => logInAgain(front!), reportChunkError)
  }
  // Who declines isn't asked again before their next tap, however often the page polls.
  if (storage.get('token') === token) afterNextTap(() => (isAsked = false))
  else isAsked = false
}
