import { watch } from 'vue'
import { firstTabs } from '@/phone/address.ts'
import { confirmAlone, missCode } from '@/phone/dialogs.ts'
import { afterNextTap } from '@/phone/nextTap.ts'
import type { View } from '@/phone/view.ts'
import { hearForgotten } from '@/platform/forgotten.ts'
import { mayAskForSession } from '@/platform/sessionOwner.ts'
import { isVisitor } from './session.ts'
import { storage } from './storage.ts'

/** The page in sight; of a tab shell the tab. */
let front: View | undefined
/** Whose pages have asked for a login themselves. */
const needLogin = new WeakSet<View>()
let isHeard = false
/** The question stands, or has been answered: nobody is asked twice. */
let isAsked = false

/**
 * Whoever uses a page after the platform has forgotten their login is asked for it, whatever was refused, and comes back
 * to the page in sight. Pages do nothing for it.
 */
export function offerLoginAgain(view: View): void {
  if (!isHeard) {
    isHeard = true
    hearForgotten((words) => {
      // Visitors have never logged in.
      const said = isVisitor() ? '离开的时间有点长，请重新进入' : words
      const isNeeded = front && needLogin.has(front)
      if (isNeeded && !isAsked && storage.get('accountInfo') && mayAskForSession()) void ask(said)
      return said
    })
  }
  needLogin.delete(view)
  // Others start out of sight, to be there at once.
  watch(view.visible, (isShown) => isShown && !firstTabs[view.page] && (front = view), { immediate: true })
}

/** The login itself, and the steps to a new password or account, go on without one, whatever is refused meanwhile. */
export const expectLogin = (view: View): void => void needLogin.add(view)

async function ask(words: string): Promise<void> {
  isAsked = true
  const token = storage.get('token')
  // What the page says of the refusal, or asks next, would lie over it or over the login.
  const isWanted = await confirmAlone(words, { confirm: isVisitor() ? '重新进入' : '重新登录' })
  if (isWanted && front) {
    // Another tab may have done it meanwhile.
    if (storage.get('token') !== token) front.reload()
    else await import('@/kit/login/logInAgain.ts').then(({ logInAgain }) => logInAgain(front!), missCode)
  }
  // Who would rather not isn't asked before they do something, however often the page looks for news.
  if (storage.get('token') === token) afterNextTap(() => (isAsked = false))
  else isAsked = false
}
